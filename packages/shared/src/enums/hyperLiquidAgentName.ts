/** Under which name an agent is registered at the exchange. */
export enum EHyperLiquidAgentName {
  /** The one agent without a name. */
  Official = '',
  KelvraAgent1 = 'KelvraAgent1',
  KelvraAgent2 = 'KelvraAgent2',
  KelvraAgent3 = 'KelvraAgent3',
}
