import type { DerivedAccount } from '@shared/types/derivedAccount'

export enum EModalBulkCopyAddressesRoutes {
  BulkCopyAddressesModal = 'BulkCopyAddressesModal',
  ExportAddressesModal = 'ExportAddressesModal',
}

export type ModalBulkCopyAddressesParamList = {
  [EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal]: { walletId: string; networkId: string }
  [EModalBulkCopyAddressesRoutes.ExportAddressesModal]: {
    walletId: string
    networkId: string
    networkAccountsByDeriveType: Record<string, DerivedAccount[]>
    parentWalletName?: string
    /** The user didn't have the device confirm the addresses. */
    exportWithoutDevice?: boolean
  }
}
