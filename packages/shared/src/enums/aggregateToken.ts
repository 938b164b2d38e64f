// Aggregate tokens stand for one asset on several networks.

export enum EAggregateTokenStatus {
  Active = 'active',
  Inactive = 'inactive',
  Deprecated = 'deprecated',
}

export enum EAggregateTokenStandard {
  ERC20 = 'ERC-20',
  TRC20 = 'TRC-20',
  SPL = 'SPL',
  NEP141 = 'NEP-141',
  APTOS = 'APTOS',
  SUI = 'SUI',
  NATIVE = 'NATIVE',
}
