import { useCallback } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** A popup also closes when the browser asks for a USB device: that refuses nothing. */
export function useShouldRejectDappAction() {
  const [{ hardwareTransportType }] = useSettingsPersistAtom()
  const { isExtensionUiPopup, isExtensionUiStandaloneWindow } = platformEnv
  const isPopup = isExtensionUiPopup || isExtensionUiStandaloneWindow
  const shouldRejectDappAction = useCallback(
    () => !isPopup || hardwareTransportType !== EHardwareTransportType.WEBUSB,
    [isPopup, hardwareTransportType],
  )
  return { shouldRejectDappAction }
}
