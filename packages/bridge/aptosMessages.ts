/** An account as a site sees it. Both as hex with "0x". */
export type AptosSiteAccount = { address: string; publicKey: string }

export type AptosSiteNetwork = { name: string; chainId: number }

/** What the wallet tells pages in the scope `aptos`. */
export type AptosEvent =
  | { method: 'wallet_events_accountChanged'; params: { account?: AptosSiteAccount } }
  | { method: 'wallet_events_networkChanged'; params: { network?: AptosSiteNetwork } }

// Pages write what a site wants to call in the form below, as hex. Numbers and texts are BCS, as Aptos defines it.

/** Comes first, and says what follows. */
export enum ETransactionPayloadType {
  /** Function, type arguments, argument list. */
  ENTRY_FUNCTION,
  /** Bytecode, type arguments, argument list. */
  SCRIPT,
  ENTRY_FUNCTION_LEGACY,
  SCRIPT_LEGACY,
  MULTISIG,
}

/** Before each argument. The numbers below 10 are those of Aptos's own script arguments. */
export enum EArgumentType {
  NULL = 10,
  UNDEFINED,
  BOOLEAN,
  NUMBER,
  BIGINT,
  STRING,
  UINT8_ARRAY,
  ARRAY_BUFFER,
  ARRAY,
  MOVE_OPTION,
  MOVE_STRING,
  MOVE_FIXED_BYTES,
  MOVE_VECTOR,
  V1SDK_ACCOUNT_ADDRESS,
}
