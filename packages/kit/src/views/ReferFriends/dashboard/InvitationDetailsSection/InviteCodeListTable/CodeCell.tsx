/*
 * Shows a text on one line beside a button that copies it. What is copied may differ from what is
 * shown: codes use the default, while the link column passes the full address separately.
 */
import { useIntl } from 'react-intl'
import { InteractiveIcon, SizableText, useClipboard, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type CopyCellProps = { text: string; copied?: string }

/** On one line, with its copy. */
export function CopyCell({ text, copied = text }: CopyCellProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // The text may shrink and the icon may not, so the button keeps its size in a narrow column.
  return (
    <XStack alignItems="center" gap="$2" flexShrink={1} minWidth={0}>
      <SizableText size="$bodyMdMedium" numberOfLines={1} flexShrink={1} userSelect="text">
        {text}
      </SizableText>
      <InteractiveIcon
        icon="Copy3Outline"
        title={`${formatMessage({ id: ETranslations.global_copy })}: ${text}`}
        flexShrink={0}
        onPress={() => copyText(copied)}
      />
    </XStack>
  )
}

export const CodeCell = ({ code }: { code: string }) => <CopyCell text={code} />
