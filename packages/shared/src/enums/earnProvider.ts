/**
 * Names earn providers; the two test values contain a space, so they differ from their keys.
 */
export enum EEarnProviderEnum {
  Lido = 'Lido',
  Everstake = 'Everstake',
  Babylon = 'Babylon',
  Morpho = 'Morpho',
  Falcon = 'Falcon',
  Ethena = 'Ethena',
  Momentum = 'Momentum',
  Lista = 'Lista',
  Stakefish = 'Stakefish',
  /** On the local test chain. */
  TestLending = 'Test lending',
  TestStaking = 'Test staking',
}
