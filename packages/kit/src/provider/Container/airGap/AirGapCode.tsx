import { useMemo } from 'react'
import { QRCode, YStack } from '@components/index'
import { OffAppState } from '@kit/provider/lock/OffAppState'
import { animateUr } from '@shared/ur/createUrEncoder'
import type { Ur } from '@shared/ur/Ur'

/** A message for a device's camera. The user turns to that device meanwhile. */
export function AirGapCode({ ur }: { ur: Ur }) {
  const valueUr = useMemo(() => animateUr(ur), [ur])
  return (
    <YStack alignItems="center">
      <YStack maxWidth="100%" borderRadius="$4" overflow="hidden" borderWidth="$px" borderColor="$border">
        <QRCode drawType="animated" valueUr={valueUr} size={240} padding={32} />
      </YStack>
      <OffAppState />
    </YStack>
  )
}
