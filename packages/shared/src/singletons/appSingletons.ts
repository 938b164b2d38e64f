/**
 * Singletons for code that can't import their modules. The module that makes one adds its member here by
 * `declare module`; only members that this package reads and others make are declared below.
 * Any member may be missing when it is read.
 */
export interface AppSingletons {
  $Toast?: { error(options: { title: string; message: string }): unknown }
  $analytics?: { trackEvent(name: string, properties: Record<string, unknown>): unknown }
  $navigationRef?: {
    current: {
      navigate(route: string, params?: object, options?: { pop?: boolean }): void
      canGoBack(): boolean
      getCurrentRoute?(): { name?: string; params?: object } | undefined
      getRootState?(): object | undefined
      dispatch(action: { type: string; payload?: object }): void
    } | null
  }
}

export const appSingletons: AppSingletons = {}
