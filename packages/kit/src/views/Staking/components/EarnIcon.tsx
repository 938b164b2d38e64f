import { Icon, Image, isIconName, type IconProps } from '@components/index'
import type { EarnIconRecord } from '@shared/types/earnText'
import { readEarnIconLook } from './readEarnLook'

type EarnIconProps = Omit<IconProps, 'name' | 'groupHoverStyle'> & { icon: EarnIconRecord | undefined }

/** An icon that the server names, or the picture at the address that it gives. */
export function EarnIcon({ icon, color, size, ...props }: EarnIconProps) {
  if (!icon) return null
  const own = readEarnIconLook(icon)
  const side = size ?? own.size
  if (icon.icon.startsWith('http')) {
    return <Image src={icon.icon} size={side ?? '$6'} borderRadius="$1" {...props} />
  }
  return isIconName(icon.icon) ? (
    <Icon name={icon.icon} color={color ?? own.color} size={side} flexShrink={0} {...props} />
  ) : null
}
