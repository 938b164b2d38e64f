/** How an air-gap wallet names the derivation of an EVM account that it exports. */
export enum EQrWalletAccountNoteEvm {
  Standard = 'account.standard',
  LedgerLegacy = 'account.ledger_legacy',
  LedgerLive = 'account.ledger_live',
}
