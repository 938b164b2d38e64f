// The navigator demo of the gallery is a small app with navigators of its own.

export enum EDemoRootRoutes {
  /**
   * Both texts equal those of `ERootRoutes.Main` and `ERootRoutes.Modal`. TypeScript keeps the two
   * enums apart, but at run time the strings are the same, so the name alone doesn't tell which
   * navigator is meant.
   */
  Main = 'main',
  Modal = 'modal',
}

export enum EDemoMainRoutes {
  Tab = 'tab',
}

export enum EDemoTabRoutes {
  Home = 'home',
  Me = 'me',
  Tabs = 'tabs',
  Developer = 'developer',
}

export enum EDemoHomeTabRoutes {
  DemoRootHome = 'DemoRootHome',
  DemoRootHomeSearch = 'DemoRootHomeSearch',
  DemoRootHomeOptions = 'DemoRootHomeOptions',
}

export enum EDemoDeveloperTabRoutes {
  DemoRootDeveloper = 'DemoRootDeveloper',
  DemoRootDeveloperOptions = 'DemoRootDeveloperOptions',
}

/** The demo's modal stacks. */
export enum ERootModalRoutes {
  /**
   * The `Stack` ending keeps a stack's name apart from a page's: here the text is
   * 'DemoCreateModalStack', while the page `EDemoCreateModalRoutes.DemoCreateModal` is
   * 'DemoCreateModal'. Without it, a nested route would carry the same name on two levels.
   */
  DemoCreateModal = 'DemoCreateModalStack',
  DemoLockedModal = 'DemoLockedModalStack',
  DemoCoverageModal = 'DemoCoverageModalStack',
}

export enum EDemoCreateModalRoutes {
  DemoCreateModal = 'DemoCreateModal',
  DemoCreateSearchModal = 'DemoCreateSearchModal',
  DemoCreateOptionsModal = 'DemoCreateOptionsModal',
  DemoBigListModal = 'DemoBigListModal',
}

export enum EDemoLockedModalRoutes {
  DemoLockedModal = 'DemoLockedModal',
  DemoConfigLockedModal = 'DemoConfigLockedModal',
  DemoManualLockedViewModal = 'DemoManualLockedViewModal',
  DemoRepeatManualLockedViewModal = 'DemoRepeatManualLockedViewModal',
  DemoShouldPopOnClickBackdropViewModal = 'DemoShouldPopOnClickBackdropViewModal',
}

export enum EDemoCoverageModalRoutes {
  DemoCoverageModal = 'DemoCoverageModal',
  DemoCoverageDialogModal = 'DemoCoverageDialogModal',
  DemoCoverageModalModal = 'DemoCoverageModalModal',
}
