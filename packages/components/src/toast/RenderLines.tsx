/*
 * Splits a text at its line breaks and gives each piece to the HyperlinkText from the settings, as
 * both id and default message. "A\nB" makes two rows.
 */
import { YStack } from '../primitives/stacks'
import { useSettingConfig } from '../provider/SettingConfigContext'
import type { ColorValue } from '../style/settings'
import type { TextSizeToken } from '../style/textTokens'

type RenderLinesProps = { children?: string; color: ColorValue; size: TextSizeToken }

/** Each line may be the id of a text, whose links then work. */
export function RenderLines({ children: text, color, size }: RenderLinesProps) {
  const { HyperlinkText } = useSettingConfig()
  // A missing or empty text draws nothing, so callers can pass optional texts unchecked.
  if (!text) return null
  return (
    <YStack>
      {text.split('\n').map((line, at) => (
        <HyperlinkText
          key={at}
          translationId={line}
          defaultMessage={line}
          color={color}
          size={size}
          userSelect="none"
          underlineTextProps={{ color: '$textSubdued' }}
        />
      ))}
    </YStack>
  )
}
