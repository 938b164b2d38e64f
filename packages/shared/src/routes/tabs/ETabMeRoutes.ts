/**
 * Names the single page of this tab's stack, opened without parameters.
 */
export enum ETabMeRoutes {
  TabMe = 'TabMe',
}

export type TabMeParamList = {
  [ETabMeRoutes.TabMe]: undefined
}
