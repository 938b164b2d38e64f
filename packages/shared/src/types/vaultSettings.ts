import type { EDBAccountType } from '@shared/enums/accountRecordType'
import type { EDeviceType } from '@shared/enums/deviceType'
import type { EEarnProviderEnum } from '@shared/enums/earnProvider'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import type { ETranslations } from '@shared/locale/ETranslations'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'

/** What the key code of a chain has to know of one network. */
export type VaultNetworkInfo = {
  curve: 'secp256k1' | 'ed25519'
  addressPrefix: string
  /** Missing where it is the empty text. */
  nativeTokenAddress?: string
}

export type StakingTokenConfig = {
  enabled: boolean
  tokenAddress: string
  /** Requests to the server carry the account's public key. */
  usePublicKey?: boolean
  /** The wallet signs a withdrawal, somebody else sends it. */
  withdrawSignOnly?: boolean
}

export type StakingProviderConfig = {
  supportedSymbols: readonly string[]
  configs: Readonly<Record<string, StakingTokenConfig>>
}

export type StakingNetworkConfig = {
  providers: Readonly<Partial<Record<EEarnProviderEnum, StakingProviderConfig>>>
}

type AccountKinds = {
  importedAccountEnabled?: boolean
  externalAccountEnabled?: boolean
  watchingAccountEnabled?: boolean
  qrAccountEnabled?: boolean
  /** Only hardware wallets hold accounts of this chain. */
  softwareAccountDisabled?: boolean
  publicKeyExportEnabled?: boolean
  /** Missing: every model. */
  supportedDeviceTypes?: readonly EDeviceType[]
  supportExportedSecretKeys?: readonly ECoreApiExportedSecretKeyType[]
  createAllDeriveTypeAccountsByDefault?: boolean
  /** The accounts of all derivation types are shown as one. */
  mergeDeriveAssetsEnabled?: boolean
  enabledInternalSignAndVerify?: boolean
}

/** Amounts are decimal texts in token units. */
type Amounts = {
  isUtxo?: boolean
  isSingleToken?: boolean
  NFTEnabled?: boolean
  /** They are shown, but can't be sent. */
  sendNFTDisabled?: boolean
  transferZeroNativeTokenEnabled?: boolean
  minTransferAmount?: string
  /** Wins over `minTransferAmount` for the native coin. */
  nativeMinTransferAmount?: string
  utxoDustAmount?: string
  hasFrozenBalance?: boolean
  /** What can't be spent of the coin is the network's reserve, and nothing else. */
  hasReserve?: boolean
  cannotSendToSelf?: boolean
  maxSendCanNotSentFullAmount?: boolean
  activateTokenRequired?: boolean
  editApproveAmountEnabled?: boolean
  /** Tokens go by the network's own ids, and have no contracts. */
  hasAssetIds?: boolean
}

type Screens = {
  disabledSendAction?: boolean
  hideAmountInputOnFirstEntry?: boolean
  ignoreUpdateNativeAmount?: boolean
  addressBookDisabled?: boolean
  copyAddressDisabled?: boolean
  hideBlockExplorer?: boolean
  withMemo?: boolean
  memoMaxLength?: number
  /** Some letters have several. */
  memoMaxBytes?: number
  numericOnlyMemo?: boolean
  /** The highest one, where memos are numbers. */
  memoMaxNumber?: number
  withNote?: boolean
  noteMaxLength?: number
  noteMaxBytes?: number
  withPaymentId?: boolean
  /** For providers alone: the send page doesn't ask for it. */
  withOpReturn?: boolean
}

type Fees = {
  nonceRequired?: boolean
  editFeeEnabled?: boolean
  replaceTxEnabled?: boolean
  defaultFeePresetIndex?: number
  /** Seconds. */
  estimatedFeePollingInterval?: number
  /** In coins. Hardly any transaction costs so much: the user is asked, whatever a server calls usual. */
  highFee?: string
  allowZeroFee?: boolean
  checkFeeDetailEnabled?: boolean
  hasResource?: boolean
  /** Names what the chain charges beside fees. */
  resourceKey?: ETranslations
}

type Sending = {
  /** A payment that doesn't get into a block ends by itself. */
  paymentsRunOut?: boolean
  /** The wallet's own ones never do so any sooner after their signature, whatever a node says of the time. */
  shortestPaymentLifeMs?: number
  /** They end at a block, and how far that is, only a node tells: one that lies could let them in later. */
  paymentEndsAreTold?: boolean
  onChainHistoryDisabled?: boolean
  hideFeeInfoInHistoryList?: boolean
  /** Once a transaction is known to the server, its record takes the server's id. */
  useRemoteTxId?: boolean
  fixConfirmedTxEnabled?: boolean
  afterSendTxActionEnabled?: boolean
  /** A broadcast may succeed without telling a transaction id. */
  withoutBroadcastTxId?: boolean
  customRpcEnabled?: boolean
  /** By network id. */
  stakingConfig?: Readonly<Record<string, StakingNetworkConfig>>
  /** Seconds. */
  stakingResultPollingInterval?: number
}

/** What the wallet offers on one chain. Flags that a chain doesn't name are off. */
export type VaultSettings = Readonly<
  {
    impl: string
    coinTypeDefault: string
    accountType: EDBAccountType
    /** By derivation type, in the order in which they are offered. "default" is the one used without a choice. */
    accountDeriveInfo: Readonly<Record<string, AccountDeriveInfo>>
    /** By network id; "default" serves all others. */
    networkInfo: Readonly<Record<string, VaultNetworkInfo> & { default: VaultNetworkInfo }>
  } & AccountKinds &
    Amounts &
    Screens &
    Fees &
    Sending
>
