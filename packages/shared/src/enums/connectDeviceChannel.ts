/** How a hardware device is connected during onboarding. */
export enum EConnectDeviceChannel {
  usbOrBle = 'usbOrBle',
  bluetooth = 'bluetooth',
  qr = 'qr',
}
