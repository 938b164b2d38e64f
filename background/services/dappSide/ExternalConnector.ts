import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { ExternalConnectResult } from '../account/imported/buildExternalAccounts'

type AccountInfo = ExternalConnectResult['accountInfo']

/** The way to a wallet elsewhere. */
export type ExternalConnector = {
  readonly connectionInfo: ExternalWalletConnectionInfo
  /** Has the other wallet's user choose what to share. */
  connect: () => Promise<ExternalConnectResult>
  /** What it shares now. Asks nobody. */
  readShared: () => Promise<Pick<AccountInfo, 'addresses'> & Partial<Pick<AccountInfo, 'createAtNetwork'>>>
  /** The addresses that it uses on a network. */
  getAddresses: (network: { networkId: string }) => Promise<string[]>
  /** Only where requests don't name their network themselves. */
  enterNetwork?: (network: { networkId: string }) => Promise<void>
  request: (request: { method: string; params: unknown[]; networkId: string }) => Promise<unknown>
  disconnect: () => Promise<void>
}
