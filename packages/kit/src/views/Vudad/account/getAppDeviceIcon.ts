/*
 * Picks an icon for a device by the beginning of its platform string; a platform that matches no
 * prefix gets the placeholder icon.
 */
import type { IconName } from '@components/index'
import type { VudadDevice } from '@shared/types/member'

const icons: readonly [prefix: string, icon: IconName][] = [
  ['ios', 'PhoneOutline'],
  ['android', 'PhoneOutline'],
  ['desktop', 'LaptopOutline'],
  ['web', 'ChromeBrand'],
  ['extension', 'ChromeBrand'],
]

export const getAppDeviceIcon = ({ platform }: Pick<VudadDevice, 'platform'>): IconName =>
  icons.find(([prefix]) => platform.startsWith(prefix))?.[1] ?? 'PlaceholderOutline'
