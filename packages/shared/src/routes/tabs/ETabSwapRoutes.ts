/**
 * Names the single page of the swap stack, which takes no parameters.
 */
export enum ETabSwapRoutes {
  TabSwap = 'TabSwap',
}

export type TabSwapParamList = {
  [ETabSwapRoutes.TabSwap]: undefined
}
