import type { ReactNode } from 'react'
import { Stack, XStack, YStack } from '@components/index'
import type { EDeviceType } from '@shared/enums/deviceType'
import { DeviceDrawing } from './DeviceDrawing'
import { DevicePanel } from './DevicePanel'
import { useSteps } from './useSteps'

const Signal = () => {
  const step = useSteps({ count: 4, stepMs: 300 })
  return (
    <XStack gap="$2">
      {[0, 1, 2].map((dot) => (
        <Stack
          key={dot}
          width="$2"
          height="$2"
          borderRadius="$full"
          bg="$iconSuccess"
          animation="quick"
          opacity={dot < step ? 1 : 0.25}
        />
      ))}
    </XStack>
  )
}

/** The phone and a device that talk to each other, above what belongs to that. */
export const CommonDeviceLoading = ({
  deviceType,
  children,
}: {
  deviceType?: EDeviceType
  children?: ReactNode
}) => (
  <YStack gap="$5">
    <DevicePanel height={180} $xs={{ height: 112 }}>
      <XStack alignItems="center" gap="$4" minWidth="max-content" $xs={{ transform: 'scale(0.6)' }}>
        <YStack
          width={58}
          height={112}
          alignItems="center"
          p="$1.5"
          borderRadius="$3"
          borderWidth={2}
          borderColor="$borderStrong"
          bg="$bg"
        >
          <Stack width="$4" height="$1" borderRadius="$full" bg="$borderStrong" />
        </YStack>
        <Signal />
        <Stack width={124} height={124} mx={-16}>
          <DeviceDrawing deviceType={deviceType} />
        </Stack>
      </XStack>
    </DevicePanel>
    {children}
  </YStack>
)
