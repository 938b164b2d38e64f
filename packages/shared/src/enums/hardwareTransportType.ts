/** The way to a hardware device. Phones have Bluetooth only. */
export enum EHardwareTransportType {
  BLE = 'ble',
  WEBUSB = 'webusb',
  Bridge = 'bridge',
  DesktopWebBle = 'desktop-web-ble',
}
