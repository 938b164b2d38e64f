import { useMemo } from 'react'
import { EModalFirmwareUpdateRoutes, EModalRoutes } from '@shared/routes'
import { useAppNavigation } from './useAppNavigation'

/** The ways to the update of a device. Its page finds out by itself what the device needs. */
export function useFirmwareUpdateActions() {
  const { pushModal } = useAppNavigation()
  return useMemo(() => {
    const open = ({ connectId }: { connectId?: string }) =>
      pushModal(EModalRoutes.FirmwareUpdateModal, {
        screen: EModalFirmwareUpdateRoutes.ChangeLog,
        params: { connectId },
      })
    return { openChangeLogModal: open, showBootloaderMode: open, showForceUpdate: open }
  }, [pushModal])
}
