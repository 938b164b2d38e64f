/** The families of our own servers. The value of one with calls is also the first part of its paths. */
export enum EServiceEndpointEnum {
  Wallet = 'wallet',
  Swap = 'swap',
  Utility = 'utility',
  Lightning = 'lightning',
  Earn = 'earn',
  Notification = 'notification',
  NotificationWebSocket = 'notificationWebSocket',
  Vudad = 'vudad',
  Rebate = 'rebate',
  Transfer = 'transfer',
}
