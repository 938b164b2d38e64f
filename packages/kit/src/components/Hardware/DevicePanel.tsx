import type { ReactNode } from 'react'
import { Stack, type StackProps } from '@components/index'
import { EDeviceType } from '@shared/enums/deviceType'
import { DeviceDrawing, type DeviceScreen } from './DeviceDrawing'

type OfDevice = { deviceType?: EDeviceType }

/** The place of a drawing in a dialog. */
export const DevicePanel = ({ children, ...props }: StackProps & { children?: ReactNode }) => (
  <Stack
    aria-hidden
    height={230}
    flexShrink={0}
    alignItems="center"
    justifyContent="center"
    borderRadius="$4"
    bg="$bgSubdued"
    {...props}
  >
    {children}
  </Stack>
)

const onDevice = (shows: DeviceScreen) =>
  function OnDevice({ deviceType = EDeviceType.Unknown }: OfDevice) {
    return (
      <DevicePanel>
        {deviceType !== EDeviceType.Unknown && (
          <Stack width={190} height={190}>
            <DeviceDrawing deviceType={deviceType} shows={shows} />
          </Stack>
        )}
      </DevicePanel>
    )
  }

export const EnterPinOnDevice = onDevice('pin')
export const EnterPassphraseOnDevice = onDevice('passphrase')
