/*
 * Types two pages about a wallet's addresses on one network: one to start from, and one to export.
 */
import type { WalletAccountsByDeriveType } from '@shared/types/walletAccountsByDeriveType'

export enum EModalBulkCopyAddressesRoutes {
  BulkCopyAddressesModal = 'BulkCopyAddressesModal',
  ExportAddressesModal = 'ExportAddressesModal',
}

export type ModalBulkCopyAddressesParamList = {
  [EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal]: { walletId: string; networkId: string }
  [EModalBulkCopyAddressesRoutes.ExportAddressesModal]: {
    walletId: string
    networkId: string
    /**
     * The export page is handed the accounts already grouped, so it depends on its opener to have
     * collected them first.
     */
    networkAccountsByDeriveType: WalletAccountsByDeriveType
    parentWalletName?: string
    /** The user didn't have the device confirm the addresses. */
    exportWithoutDevice?: boolean
  }
}
