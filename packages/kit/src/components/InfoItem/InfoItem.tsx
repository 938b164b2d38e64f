import { useId, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { IconButton, SizableText, useClipboard, XStack, YStack, type StackProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type InfoItemProps = Omit<StackProps, 'children'> & {
  label?: ReactNode
  renderContent: ReactNode
  /** Beneath the content. */
  description?: ReactNode
  /** Offers to copy a content that is a text. */
  showCopy?: boolean
  /** What is copied of a content that is no text. */
  copyValue?: string
  disabledCopy?: boolean
  /** Opens the page that tells more. */
  openWithUrl?: () => unknown
  /** What that page is, where it isn't in a block explorer. */
  openTitle?: string
  /** Takes half the width on wide screens. */
  compact?: boolean
  /** Takes half the width on every screen. */
  compactAll?: boolean
}

const isText = (content: ReactNode) => typeof content === 'string' || typeof content === 'number'

/** One fact with its name. */
export function InfoItem(props: InfoItemProps) {
  const { label, renderContent, description, showCopy, disabledCopy, openWithUrl, openTitle, ...others } =
    props
  const { copyValue, compact = false, compactAll = false, ...settings } = others
  const copied = copyValue ?? (isText(renderContent) ? String(renderContent) : '')
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const labelId = useId()
  const canCopy = showCopy && !disabledCopy && copied !== ''
  return (
    <YStack
      gap="$1"
      py="$2"
      pr={compactAll ? '$3' : undefined}
      width={compactAll ? '50%' : '100%'}
      $xs={{ width: '100%' }}
      $gtMd={compact ? { width: '50%' } : undefined}
      {...settings}
    >
      {isText(label) ? (
        <SizableText id={labelId} size="$bodyMd" color="$textSubdued">
          {label}
        </SizableText>
      ) : (
        label
      )}
      <XStack alignItems="center" gap="$3">
        {isText(renderContent) ? (
          <SizableText
            flexShrink={1}
            maxWidth="85%"
            size="$bodyMdMedium"
            // A Chinese date would lose its last sign to the next line.
            wordBreak="keep-all"
            fontVariant="tabular-nums"
            userSelect="text"
          >
            {renderContent}
          </SizableText>
        ) : (
          renderContent
        )}
        {canCopy && (
          <IconButton
            icon="Copy3Outline"
            title={formatMessage({ id: ETranslations.global_copy })}
            // Several of these follow each other, all of one name.
            aria-describedby={isText(label) ? labelId : undefined}
            variant="tertiary"
            size="small"
            my="$-1.5"
            mr="$-1.5"
            onPress={() => copyText(copied)}
          />
        )}
        {openWithUrl && (
          <IconButton
            icon="OpenOutline"
            title={openTitle ?? formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
            variant="tertiary"
            size="small"
            my="$-1.5"
            mr="$-1.5"
            onPress={openWithUrl}
          />
        )}
      </XStack>
      {isText(description) ? (
        <SizableText size="$bodyMd" color="$textSubdued">
          {description}
        </SizableText>
      ) : (
        description
      )}
    </YStack>
  )
}
