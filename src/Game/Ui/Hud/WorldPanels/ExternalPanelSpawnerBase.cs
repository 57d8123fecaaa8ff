/// <summary>
/// Decides who of those it knows has a panel on the screen, and hands pooled panels to them. A panel that is no longer
/// wanted disappears by itself and then comes back here.
/// </summary>
public abstract class ExternalPanelSpawnerBase<TTarget> : Component, IInitializableUI where TTarget : class
{
    /// <summary>Everybody is looked at once in a cycle, and panels are handed out at its end.</summary>
    private readonly Timer spawnTimer = new(0.5f, Timer.StartState.Expired);

    private readonly List<PanelObservedTarget> allTargets = [];
    private readonly List<PanelObservedTarget> shownTargets = [];

    public virtual void OnInitializeUI() => ExternalPanelBase<TTarget>.ActiveStateChanged += OnPanelActiveStateChanged;

    protected override void OnUpdate()
    {
        UpdatePanelsActiveState(Time.Delta);
        SortPanels();
    }

    protected override void OnDestroy() => ExternalPanelBase<TTarget>.ActiveStateChanged -= OnPanelActiveStateChanged;

    /// <summary>Who lies above whom: below 0 if the first does.</summary>
    protected abstract int CompareImportance(PanelObservedTarget one, PanelObservedTarget other);

    /// <summary>Also looks at those whose panels have to appear together with this one's.</summary>
    protected virtual void EvaluateWithOthers(PanelObservedTarget target) => Evaluate(target);

    /// <summary>Once in a cycle.</summary>
    protected static void Evaluate(PanelObservedTarget target)
    {
        if (target.isEvaluated) { return; }
        target.isEvaluated = true;
        var judge = target.panelsData.TemplatePanel;
        target.isVisible = judge.DefineTargetActiveState(target.targetModel);
        target.sqrDistance = target.isVisible ? judge.GetSqrDistanceToCamera(target.targetModel) : float.MaxValue;
    }

    protected void Register(TTarget targetModel, ExternalPanelsData panelsData)
    {
        if (panelsData.modelToTarget.ContainsKey(targetModel)) { return; }
        var target = new PanelObservedTarget(targetModel, panelsData);
        allTargets.Add(target);
        panelsData.modelToTarget.Add(targetModel, target);
    }

    /// <summary>Does not wait for the end of the cycle.</summary>
    protected void ShowAtOnce(TTarget targetModel, ExternalPanelsData panelsData)
    {
        if (!panelsData.modelToTarget.TryGetValue(targetModel, out var target)) { return; }
        target.isEvaluated = false;
        Evaluate(target);
        HandPanelOut(target);
    }

    /// <summary>Something has lost its panel because it is not to have any.</summary>
    protected virtual void OnPanelGone(TTarget targetModel) { }

    protected void Unregister(TTarget targetModel, ExternalPanelsData panelsData)
    {
        ExternalPanelBase<TTarget>.Forget(targetModel);
        if (!panelsData.modelToTarget.Remove(targetModel, out var target)) { return; }
        allTargets.Remove(target);
        if (target.panel is not null) { TakePanelBack(target); }
    }

    /// <summary>The most important panel lies on top.</summary>
    private void SortPanels()
    {
        // Few change places from frame to frame, and equals keep theirs.
        for (int i = 1; i < shownTargets.Count; i++)
        {
            for (int j = i; j > 0 && CompareImportance(shownTargets[j], shownTargets[j - 1]) < 0; j--)
            {
                (shownTargets[j], shownTargets[j - 1]) = (shownTargets[j - 1], shownTargets[j]);
            }
        }
        for (int i = 0; i < shownTargets.Count; i++)
        {
            var panel = shownTargets[i].panel!.Transform;
            int place = Transform.Children.Count - 1 - i;
            if (Transform.Children[place] != panel) { panel.SiblingIndex = place; }
        }
    }

    private void TakePanelBack(PanelObservedTarget target)
    {
        target.panelsData.Push(target.panel!);
        target.panel = null;
        shownTargets.Remove(target);
    }

    private void UpdatePanelsActiveState(float deltaTime)
    {
        spawnTimer.Tick(deltaTime);
        if (spawnTimer.Expired)
        {
            spawnTimer.Restart();
            HandPanelsOut();
            return;
        }
        for (int i = 0; i < allTargets.Count; i++)
        {
            if (LoadBalancingUtils.CheckNeedCalculate(i, spawnTimer.Interval)) { EvaluateWithOthers(allTargets[i]); }
        }
    }

    private void HandPanelsOut()
    {
        foreach (var target in allTargets)
        {
            Evaluate(target);
            target.isEvaluated = false;
            HandPanelOut(target);
        }
    }

    private void HandPanelOut(PanelObservedTarget target)
    {
        if (!target.isVisible || target.panel is not null) { return; }
        target.panel = target.panelsData.Pull();
        shownTargets.Add(target);
        target.panel.Spawn(target.targetModel);
    }

    private void OnPanelActiveStateChanged(object? sender, ExternalPanelBase<TTarget>.ActiveStateChangedArgs args)
    {
        foreach (var shown in shownTargets)
        {
            if (shown.panel != args.panel) { continue; }
            TakePanelBack(shown);
            OnPanelGone(shown.targetModel);
            return;
        }
    }

    /// <summary>Something in the world that may have a panel, and what was found out about it in this cycle.</summary>
    protected sealed class PanelObservedTarget(TTarget targetModel, ExternalPanelsData panelsData)
    {
        public readonly TTarget targetModel = targetModel;
        public readonly ExternalPanelsData panelsData = panelsData;
        public ExternalPanelBase<TTarget>? panel;
        public bool isEvaluated;
        public bool isVisible;
        public float sqrDistance = float.MaxValue;
    }

    /// <summary>The panels of one kind, and those that they are for.</summary>
    protected sealed class ExternalPanelsData(Template panelTemplate, ExternalPanelFactory factory, Transform parent)
    {
        public readonly Dictionary<TTarget, PanelObservedTarget> modelToTarget = [];

        /// <summary>The one that has rested longest comes next: the last one may still show numbers of whom it belonged to.</summary>
        private readonly Queue<ExternalPanelBase<TTarget>> pool = new();

        /// <summary>Answers for all panels of its kind, and is never seen.</summary>
        public ExternalPanelBase<TTarget> TemplatePanel
        {
            get
            {
                if (field is not null) { return field; }
                field = panelTemplate.Original.Get<ExternalPanelBase<TTarget>>();
                factory.SetupPrefabPanel(field);
                return field;
            }
        }

        public void Prewarm(int count)
        {
            for (int i = 0; i < count; i++)
            {
                var panel = factory.Create<ExternalPanelBase<TTarget>>(panelTemplate, parent);
                panel.SceneObject.SetActive(false);
                pool.Enqueue(panel);
            }
        }

        public ExternalPanelBase<TTarget> Pull()
        {
            if (!pool.TryDequeue(out var panel)) { return factory.Create<ExternalPanelBase<TTarget>>(panelTemplate, parent); }
            panel.SceneObject.SetActive(true);
            return panel;
        }

        public void Push(ExternalPanelBase<TTarget> panel)
        {
            panel.Unspawn();
            panel.SceneObject.SetActive(false);
            pool.Enqueue(panel);
        }
    }
}
