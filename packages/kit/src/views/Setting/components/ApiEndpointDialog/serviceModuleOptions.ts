import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'

export const serviceModuleOptions = Object.values(EServiceEndpointEnum).map((value) => ({
  label: value,
  value,
}))

export const serviceModuleLabels: Record<EServiceEndpointEnum, string> = {
  [EServiceEndpointEnum.Wallet]: 'Wallet',
  [EServiceEndpointEnum.Swap]: 'Swap',
  [EServiceEndpointEnum.Utility]: 'Utility',
  [EServiceEndpointEnum.Lightning]: 'Lightning',
  [EServiceEndpointEnum.Earn]: 'Earn',
  [EServiceEndpointEnum.Notification]: 'Notification',
  [EServiceEndpointEnum.NotificationWebSocket]: 'Notification WebSocket',
  [EServiceEndpointEnum.Vudad]: 'Vudad',
  [EServiceEndpointEnum.Transfer]: 'Transfer',
  [EServiceEndpointEnum.Rebate]: 'Rebate',
}
