/*
 * Fills the reef with bannerfish, turtles and stingrays that swim from one random place to
 * another. Build makes each creature with a body, a navigation agent and a Wanderer, which picks a
 * new destination whenever the agent has arrived and passes its speed to the animator. FindPlace
 * serves both the starting places and the destinations, and it needs a navigation mesh to find
 * anything.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>Creatures that roam the whole reef and do nothing else, until there are others to fill the sea.</summary>
internal static class Wanderers
{
    public static void Build(Transform place)
    {
        // Seeded, so that starting places and speeds repeat from run to run; later destinations
        // come from Dice instead.
        var random = new Random(23);
        foreach (var (species, count, speed) in new[] { (WildKinds.Bannerfish, 28, 2.6f), (WildKinds.Turtle, 14, 1.8f), (WildKinds.Stingray, 18, 2.2f) })
        {
            // Made once for each species and shared by all its creatures.
            var controller = CreatureController.Make(species);
            for (int i = 0; i < count; i++)
            {
                var creature = new SceneObject(species.Id, place);
                creature.Transform.Position = Wanderer.FindPlace(() => random.NextSingle());
                CreatureBody.AddTo(creature, species, controller);
                // Each swims at 0.8 to 1.2 times the speed of its species, a turtle for instance
                // at 1.44 to 2.16, so that they don't move in step.
                creature.Add(new NavAgent
                {
                    Radius = species.Measures.AgentRadius,
                    Speed = speed * (0.8f + (random.NextSingle() * 0.4f)),
                    Acceleration = 3,
                    AngularSpeed = 90,
                    StoppingDistance = 2,
                    BaseOffset = 1.2f + (random.NextSingle() * 2.5f),
                });
                // Comes after the body and the agent, since its OnCreate looks up an Animator and
                // a NavAgent on the same object.
                creature.Add<Wanderer>();
            }
        }
    }

    /// <summary>Swims from one place to the next.</summary>
    private sealed class Wanderer : Component
    {
        private static readonly int movementSpeed = Animator.Hash("MovementSpeed");
        private static readonly int multiplier = Animator.Hash("AbsoluteWalkMultiplier");

        private NavAgent agent = null!;
        private Animator animator = null!;

        /// <summary>A place on the mesh, as likely here as there.</summary>
        public static Vector3 FindPlace(Func<float> chance)
        {
            NavHit hit;
            Vector3 place;
            // Draws from the whole square at half the water's height and takes the nearest point
            // of the mesh. A miss leads to a new draw, so the loop ends only once a point is
            // found.
            do { place = new Vector3((chance() - 0.5f) * 2 * ReefMap.Reach, ReefMap.SurfaceHeight / 2, (chance() - 0.5f) * 2 * ReefMap.Reach); }
            while (!Navigation.FindNearest(place, ReefMap.SurfaceHeight, out hit));
            return hit.Position;
        }

        protected override void OnCreate()
        {
            agent = SceneObject.Get<NavAgent>();
            animator = SceneObject.Get<Animator>();
        }

        protected override void OnUpdate()
        {
            // While a path is still being worked out, the remaining distance can't be relied on,
            // and asking again would replace the destination just chosen.
            if (!agent.IsPathPending && agent.RemainingDistance <= agent.StoppingDistance)
            {
                agent.SetDestination(FindPlace(static () => Dice.Float(0, 1)));
            }
            // Taken from the actual velocity, not the agent's set speed, so the animation follows
            // it when the creature speeds up or slows down.
            float speed = agent.Velocity.Length();
            animator.SetFloat(movementSpeed, speed);
            animator.SetFloat(multiplier, speed);
        }
    }
}
