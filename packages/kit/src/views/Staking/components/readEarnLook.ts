import {
  isTextSizeToken,
  readColorToken,
  readSizeToken,
  type ColorValue,
  type SizableTextProps,
} from '@components/index'

const isHexColor = (color: string): color is `#${string}` => /^#[\da-f]{3,8}$/i.test(color)

/** The server names colours and sizes of the theme. Where it names others, the page's own hold. */
export const readEarnColor = (color = ''): ColorValue | undefined =>
  isHexColor(color) ? color : readColorToken(color)

export function readEarnTextLook({ color, size }: { color?: string; size?: string }) {
  const look: Pick<SizableTextProps, 'color' | 'size'> = {}
  const ownColor = readEarnColor(color)
  if (ownColor) look.color = ownColor
  if (isTextSizeToken(size)) look.size = size
  return look
}

export function readEarnIconLook({ color, size = '' }: { color?: string; size?: string }) {
  return { color: readEarnColor(color), size: readSizeToken(size) }
}
