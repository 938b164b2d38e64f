/**
 * Names the one page of this stack, which takes no parameters.
 */
export enum EMultiTabBrowserRoutes {
  MultiTabBrowser = 'MultiTabBrowser',
}

export type MultiTabBrowserParamList = {
  [EMultiTabBrowserRoutes.MultiTabBrowser]: undefined
}
