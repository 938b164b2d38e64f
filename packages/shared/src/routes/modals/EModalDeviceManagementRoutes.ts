/**
 * Names the pages about hardware wallets and types their parameters. The detail page needs a
 * wallet id to know which device to show; the other pages can be opened bare.
 */
export enum EModalDeviceManagementRoutes {
  GuideModal = 'GuideModal',
  DeviceListModal = 'DeviceListModal',
  DeviceDetailModal = 'DeviceDetailModal',
  BuyKelvraHardwareWallet = 'BuyKelvraHardwareWallet',
  HardwareTroubleshootingModal = 'HardwareTroubleshootingModal',
}

export type ModalDeviceManagementParamList = {
  [EModalDeviceManagementRoutes.GuideModal]: undefined
  [EModalDeviceManagementRoutes.DeviceListModal]: undefined
  [EModalDeviceManagementRoutes.DeviceDetailModal]: { walletId: string }
  [EModalDeviceManagementRoutes.BuyKelvraHardwareWallet]: undefined
  [EModalDeviceManagementRoutes.HardwareTroubleshootingModal]: undefined
}
