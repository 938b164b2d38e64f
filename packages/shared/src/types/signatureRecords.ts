import type { TokenIdentity } from '@shared/tokens/knownTokens'
import type { EEarnLabels } from '@shared/enums/earnLabels'
import type { ETransactionType } from '@shared/enums/transactionType'
import type { DBConnectedSite, DBSignedMessage, DBSignedTransaction } from './dbSignatureRecords'
import type { ServerNetwork } from './serverNetwork'
import type { VaultSettings } from './vaultSettings'

/** Records of earlier versions don't say which token it is. */
type RecordedToken = Pick<TokenIdentity, 'networkId' | 'address' | 'isNative'> & {
  symbol: string
  logoURI?: string
}
type RecordedAmount = { token: RecordedToken; amount: string }

/** What a signed transaction did. Amounts are in token units. */
export type SignedTransactionData =
  | ({ type: ETransactionType.SEND } & RecordedAmount)
  | ({ type: ETransactionType.APPROVE; isUnlimited: boolean } & RecordedAmount)
  | { type: ETransactionType.SWAP; send: RecordedAmount; receive: RecordedAmount }
  | { type: ETransactionType.EARN; label: EEarnLabels; send?: RecordedAmount; receive?: RecordedAmount }
  | { type: ETransactionType.CONTRACT_INTERACTION }

/** Missing once the user has removed the network. */
type OnNetwork = { network?: ServerNetwork }

export type SignedMessage = DBSignedMessage & OnNetwork

export type SignedTransaction = Omit<DBSignedTransaction, 'dataStringify'> &
  OnNetwork & { data: SignedTransactionData; vaultSettings: VaultSettings }

export type ConnectedSite = DBConnectedSite & {
  networks: ServerNetwork[]
  /** The address of the site's icon; empty when it has none. */
  logo: string
}
