export enum ENotificationPushTopicTypes {
  all = 'all',
  accountActivity = 'accountActivity',
  coinPriceAlert = 'coinPriceAlert',
  system = 'announcement',
}

/** What a message's payload is, and with it what a tap opens. */
export enum ENotificationPushMessageMode {
  page = 1,
  dialog = 2,
  openInBrowser = 3,
  openInApp = 4,
}

/** What the button of a message's dialog does. */
export enum ENotificationViewDialogActionType {
  navigate = 'navigate',
  openInApp = 'openInApp',
  openInBrowser = 'openInBrowser',
}

export enum ENotificationPushMessageAckAction {
  arrived = 'arrived',
  show = 'show',
  clicked = 'clicked',
  readed = 'readed',
}

export enum ENotificationPermission {
  default = 'default',
  granted = 'granted',
  denied = 'denied',
}

export enum ENotificationPushSyncMethod {
  /** The accounts sent replace all that the server has of this installation. */
  override = 'override',
  append = 'append',
}

export enum EAppSocketEventNames {
  notification = 'notification',
  ping = 'ping',
  pong = 'pong',
  ack = 'ack',
  market = 'market',
  vudadConfigChanged = 'CONFIG_CHANGE',
  vudadDeviceLogout = 'DEVICE_LOGOUT',
  vudadConfigFlush = 'CONFIG_FLUSH',
  vudadLockChanged = 'LOCK_CHANGE',
}
