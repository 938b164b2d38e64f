/*
 * Lists devices and reports the one that is pressed. While the promise from onPick is pending, its
 * row shows as loading and the others are disabled.
 */
import { useState } from 'react'
import { YStack } from '@components/index'
import { DeviceAvatar } from '@kit/components/DeviceAvatar/DeviceAvatar'
import { toDeviceType } from '@kit/components/Hardware/deviceShapes'
import { ListItem } from '@kit/components/ListItem/ListItem'
import type { SearchDevice } from '@shared/types/searchDevice'

/** The devices that were found. One is connected at a time. */
export function DeviceListView({
  devices,
  onPick,
}: {
  devices: readonly SearchDevice[]
  onPick: (device: SearchDevice) => Promise<unknown>
}) {
  // The connectId of the device being connected, or undefined when the list is free.
  const [connecting, setConnecting] = useState<string>()
  const pick = async (device: SearchDevice) => {
    // The loading row isn't disabled through its prop, so a second press on it is stopped here.
    if (connecting) return
    setConnecting(device.connectId)
    // Frees the list after a failure as well. Otherwise it would stay locked and nothing could be
    // tried again.
    await onPick(device).finally(() => setConnecting(undefined))
  }
  return (
    <YStack borderRadius="$4" borderWidth={1} borderColor="$border" py="$1">
      {devices.map((device) => (
        <ListItem
          key={device.connectId}
          title={device.name}
          renderAvatar={<DeviceAvatar deviceType={toDeviceType(device.deviceType)} />}
          drillIn
          isLoading={connecting === device.connectId}
          disabled={connecting !== undefined && connecting !== device.connectId}
          onPress={() => pick(device)}
        />
      ))}
    </YStack>
  )
}
