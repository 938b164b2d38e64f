import { SEPERATOR } from '@shared/constants/idSeparator'
import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'
import { KelvraLocalError } from '@shared/errors'
import { COINTYPE_ETH } from '@shared/networks/coinTypes'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { getWalletConnectMergedNetwork } from './accountNetworks'
import { buildPathFromTemplate } from './derivationPaths'
import { getWalletIdFromAccountId, isHdAccount, isHwOrQrAccount } from './walletKinds'

// Stored ids: never change their form. The first part is always the wallet's id.

const joinId = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(SEPERATOR)

/** The watch-only account of an address that was opened from a link. There is only one at a time. */
export const URL_ACCOUNT_ID = joinId(WALLET_TYPE_WATCHING, 'url')

export const isUrlAccountFn = ({ accountId }: { accountId?: string }): boolean => accountId === URL_ACCOUNT_ID

type HDAccountArguments = {
  walletId: string
  networkImpl?: string
  /** Wins over `template` and `index`. */
  path?: string
  template?: string
  index?: number
  idSuffix?: string
  isUtxo?: boolean
}

/** The id of an account of an HD, hardware or QR wallet. */
export function buildHDAccountId(account: HDAccountArguments): string {
  const { walletId, networkImpl, path, idSuffix, isUtxo } = account
  const id = joinId(walletId, path || buildAccountPath(account), idSuffix)
  const isWholeAccount = isUtxo || networkHelpers.isLightningNetworkByImpl(networkImpl)
  return isWholeAccount ? id.replace(/\/0\/0$/, '') : id
}

function buildAccountPath({ template, index }: HDAccountArguments): string {
  if (!template) throw new KelvraLocalError('buildHDAccountId ERROR: template or path must be provided')
  if (index === undefined) throw new KelvraLocalError('buildHDAccountId ERROR: index must be provided')
  return buildPathFromTemplate({ template, index })
}

type ImportedAccountArguments = {
  coinType: string
  pub?: string
  /** Wins over `pub`. */
  xpub?: string
  addressEncoding?: string
  address?: string
}

export function buildImportedAccountId(account: ImportedAccountArguments): string {
  const { coinType, pub, xpub, addressEncoding, address } = account
  const key = xpub || pub
  if (!key) throw new KelvraLocalError('buildImportedAccountId ERROR: publicKey is not defined')
  return joinId(WALLET_TYPE_IMPORTED, coinType, key, addressEncoding, address)
}

type WatchingAccountArguments = {
  coinType?: string
  address?: string
  /** Wins over `address`. */
  xpub?: string
  addressEncoding?: string
  isUrlAccount?: boolean
}

export function buildWatchingAccountId(account: WatchingAccountArguments): string {
  const { coinType, address, xpub, addressEncoding, isUrlAccount } = account
  if (isUrlAccount) return URL_ACCOUNT_ID
  const key = xpub || address
  if (!key) throw new KelvraLocalError('buildWatchingAccountId ERROR: publicKey is not defined')
  return joinId(WALLET_TYPE_WATCHING, coinType, key, addressEncoding)
}

type ExternalAccountArguments = {
  wcSessionTopic?: string
  connectionInfo?: ExternalWalletConnectionInfo
  networkId?: string
}

/** Connections through a page's own provider win over WalletConnect, which needs a network in any case. */
export function buildExternalAccountId(account: ExternalAccountArguments): string {
  const { wcSessionTopic, connectionInfo, networkId } = account
  const topic = wcSessionTopic || connectionInfo?.walletConnect?.topic
  if (topic && !networkId) {
    throw new KelvraLocalError('buildExternalAccountId ERROR: walletconnect account required networkId ')
  }
  const injected = connectionInfo?.evmInjected?.global
  if (injected) return joinId(WALLET_TYPE_EXTERNAL, COINTYPE_ETH, 'injected', injected)
  const rdns = connectionInfo?.evmEIP6963?.info.rdns
  if (rdns) return joinId(WALLET_TYPE_EXTERNAL, COINTYPE_ETH, 'eip6963', rdns)
  if (!topic || !networkId) throw new KelvraLocalError('buildExternalAccountId ERROR: accountId is empty')
  const { networkIdOrImpl } = getWalletConnectMergedNetwork({ networkId })
  return joinId(WALLET_TYPE_EXTERNAL, 'wc', topic, networkIdOrImpl)
}

/** The suffix tells accounts apart that share a path; only accounts with a path have one. */
export function parseAccountId({ accountId }: { accountId: string }): {
  walletId: string
  idSuffix?: string
} {
  const hasPath = isHdAccount({ accountId }) || isHwOrQrAccount({ accountId })
  const idSuffix = hasPath ? accountId.split(SEPERATOR)[2] : undefined
  return { walletId: getWalletIdFromAccountId({ accountId }), idSuffix }
}
