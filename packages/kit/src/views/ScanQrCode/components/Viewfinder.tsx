/*
 * Lays four corner marks over its parent and, once there is a `progress`, a panel with the
 * percentage and a bar. It takes no pointer events, so that presses reach what lies beneath.
 */
import { useIntl } from 'react-intl'
import { Progress, SizableText, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const corner = {
  position: 'absolute',
  width: 36,
  height: 36,
  borderColor: 'white',
  borderStyle: 'solid',
} as const
/**
 * Each entry gives a width to the two borders that meet in its corner, and rounds them there.
 * Colour and size come from `corner`.
 */
const corners = [
  { top: 0, left: 0, borderTopWidth: 4, borderLeftWidth: 4, borderTopLeftRadius: 20 },
  { top: 0, right: 0, borderTopWidth: 4, borderRightWidth: 4, borderTopRightRadius: 20 },
  { bottom: 0, left: 0, borderBottomWidth: 4, borderLeftWidth: 4, borderBottomLeftRadius: 20 },
  { bottom: 0, right: 0, borderBottomWidth: 4, borderRightWidth: 4, borderBottomRightRadius: 20 },
]

/** Where the code belongs, and how much of an animated one has been read. */
export function Viewfinder({ progress }: { progress?: number }) {
  const { formatMessage } = useIntl()
  // `progress` is a share from 0 to 1. The text is rounded down, so 0.999 reads 99 and not yet
  // 100, while the bar gets 99.9. At 0 the panel is there already, as just `undefined` hides it.
  return (
    <YStack position="absolute" inset={0} alignItems="center" justifyContent="center" pointerEvents="none">
      <Stack width="68%" maxWidth={280} maxHeight="80%" style={{ aspectRatio: 1 }}>
        {corners.map((look, at) => (
          <Stack key={at} style={{ ...corner, ...look }} />
        ))}
      </Stack>
      {progress !== undefined && (
        <YStack
          position="absolute"
          bottom="$4"
          left="$4"
          right="$4"
          gap="$2"
          p="$3.5"
          borderRadius="$3"
          bg="$bgApp"
        >
          <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
            {formatMessage({ id: ETranslations.scan_progress }, { percent: Math.floor(progress * 100) })}
          </SizableText>
          <Progress size="medium" value={progress * 100} />
        </YStack>
      )}
    </YStack>
  )
}
