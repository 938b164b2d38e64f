import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useState } from 'react'
import { CameraView, Stack, type CameraViewProps, type StackProps } from '@components/index'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'

const { releaseCamera } = defaultLogger.scanQrCode.readQrCode

/** A camera may take so long to be given back. */
const releaseMs = 350

type ScanCameraProps = StackProps & { camera: CameraViewProps }

/** What the camera sees, and what its codes say. The camera is off before the page goes. */
export function ScanCamera({ children, camera, ...settings }: ScanCameraProps) {
  const [isLeaving, setIsLeaving] = useState(false)
  const navigation = useNavigation()
  usePreventRemove(true, async ({ data: { action } }) => {
    if (isLeaving) return
    setIsLeaving(true)
    await wait(releaseMs)
    navigation.dispatch(action)
  })
  // Nobody looks at it behind the lock page or another one.
  const isSeen = useRouteIsFocused()
  return (
    <Stack overflow="hidden" {...settings}>
      {/* A view that has met a problem begins anew with another source. */}
      {isSeen && !isLeaving && (
        <CameraView key={camera.source} onRelease={() => releaseCamera()} {...camera} />
      )}
      {children}
    </Stack>
  )
}
