/*
 * Chooses an icon, a title and a line of text from the device's condition, and draws them with the
 * owner's picture if there is one.
 */
import { Icon, Image, SizableText, YStack, type IconName } from '@components/index'
import { models } from '../firmware/models'
import type { DeviceView } from './createDeviceHolder'
import { getPictureUri } from './getPictureUri'

type Home = { icon: IconName; title: string; description: string }

/**
 * The first condition that holds decides, so the order matters: a device in its bootloader shows
 * that even if it has no phrase or is locked.
 */
function describeHome({ device, state, isLocked }: DeviceView): Home {
  if (state.isInBootloader) {
    const { progress } = device
    // Compared with undefined because 0 is progress too: it shows "Takes an update: 0%".
    const description = progress === undefined ? 'Waits for an update' : `Takes an update: ${progress}%`
    return { icon: 'DownloadOutline', title: 'Bootloader', description }
  }
  if (!state.phrase) {
    return { icon: 'WalletOutline', title: 'No wallet yet', description: 'Choose its recovery phrase below' }
  }
  // An empty label falls back to the model's name as well.
  const title = state.label || models[state.model].name
  // A real one would keep it to itself.
  if (isLocked) return { icon: 'LockOutline', title, description: `Locked. Its PIN is ${state.pin}` }
  return { icon: 'CheckRadioOutline', title, description: 'Ready for the app' }
}

/** What the device shows while nobody asks it for anything. */
export function HomeScreen({ view }: { view: DeviceView }) {
  const { icon, title, description } = describeHome(view)
  const uri = getPictureUri(view.state)
  // With a touchscreen the picture lies faintly behind the icon; without one it takes the icon's
  // place.
  const { hasTouchscreen } = models[view.state.model]
  return (
    <YStack flex={1} alignItems="center" justifyContent="center" gap="$3" p="$5">
      {uri && hasTouchscreen && <Image position="absolute" inset={0} opacity={0.4} source={{ uri }} />}
      {uri && !hasTouchscreen ? (
        <Image width={240} height={120} source={{ uri }} />
      ) : (
        <Icon name={icon} size="$8" color="$iconSubdued" />
      )}
      <SizableText size="$headingLg" textAlign="center">
        {title}
      </SizableText>
      <SizableText color="$textSubdued" textAlign="center">
        {description}
      </SizableText>
    </YStack>
  )
}
