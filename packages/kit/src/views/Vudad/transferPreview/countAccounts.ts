import type { TransferHDWallet } from '@shared/types/transferData'

/** As their owner counts them: one on ten networks is one. */
export const countAccounts = ({ indexedAccountNames, indexedAccountUUIDs }: TransferHDWallet): number =>
  Object.keys(indexedAccountNames ?? indexedAccountUUIDs).length
