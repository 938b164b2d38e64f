import { focusRing, Image, SizableText, Stack, YStack } from '@components/index'
import type { EarnBanner } from '@shared/types/earn'

type BannerItemV2Props = { item: EarnBanner; onPress: (item: EarnBanner) => unknown }

/** Servers also write a line's end as a backslash and an n. */
const lineEnd = /\\n|\n/

export function BannerItemV2({ item, onPress }: BannerItemV2Props) {
  const { src, title = '', theme } = item
  return (
    <Stack
      role="link"
      aria-label={title.split(lineEnd).join(' ') || undefined}
      height={88}
      borderRadius="$4"
      overflow="hidden"
      focusVisibleStyle={focusRing}
      onPress={() => onPress(item)}
    >
      <Image src={src} width="100%" height="100%" />
      {title && (
        <YStack position="absolute" top={0} left={0} right={0} p="$4">
          {title.split(lineEnd).map((line, at) => (
            <SizableText
              key={at}
              size="$headingMd"
              color={theme === 'dark' ? '$textDark' : '$text'}
              numberOfLines={1}
            >
              {line}
            </SizableText>
          ))}
        </YStack>
      )}
    </Stack>
  )
}
