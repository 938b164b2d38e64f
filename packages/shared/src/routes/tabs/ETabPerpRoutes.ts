/**
 * Names the single page of this tab's stack, opened without parameters.
 */
export enum ETabPerpRoutes {
  TabPerp = 'TabPerp',
}

export type TabPerpParamList = {
  [ETabPerpRoutes.TabPerp]: undefined
}
