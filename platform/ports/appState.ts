export type AppStateName = 'active' | 'inactive' | 'background'

export type AppState = {
  current: () => AppStateName
  /** Called at each change; returns the end of the subscription. */
  subscribe: (listener: (state: AppStateName) => void) => () => void
}
