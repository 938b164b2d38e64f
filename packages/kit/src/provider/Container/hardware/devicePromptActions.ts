import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

const { serviceHardwareUI } = backgroundApiProxy

/** What the user answers to a device, or that there will be no answer. */
export const devicePromptActions = (connectId: string) => ({
  sendPin: (pin: string) => serviceHardwareUI.sendPinToDevice({ connectId, pin }),
  sendPassphrase: (value: string) => serviceHardwareUI.sendPassphraseToDevice({ connectId, value }),
  typePinOnDevice: () => serviceHardwareUI.showEnterPinOnDevice(),
  typePassphraseOnDevice: () =>
    serviceHardwareUI.sendPassphraseToDevice({ connectId, value: '', passphraseOnDevice: true }),
  typeAttachedPin: () =>
    serviceHardwareUI.sendPassphraseToDevice({ connectId, value: '', attachPinOnDevice: true }),
  /** Also on the device. */
  cancel: () => serviceHardwareUI.closeHardwareUiStateDialog({ connectId, skipDeviceCancel: false }),
})
