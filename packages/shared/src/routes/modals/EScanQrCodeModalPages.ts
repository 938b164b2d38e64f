export enum EScanQrCodeModalPages {
  ScanQrCodeStack = 'ScanQrCodeStack',
}

/** Gets each text that is read, or an empty one when the user closes the page. */
export type ScanQrCodeCallback = (scanned: {
  value?: string
  /** Closes the page, and waits until it is gone. */
  popNavigation: () => Promise<void>
}) => Promise<{
  /** Of an animated code, from 0 to 1; missing once there is nothing more to read. */
  progress?: number
}>

export type ScanQrCodeParamList = {
  [EScanQrCodeModalPages.ScanQrCodeStack]: {
    callback: ScanQrCodeCallback
    qrWalletScene?: boolean
    showUlvoTutorial?: boolean
  }
}
