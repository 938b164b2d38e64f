import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

type FieldWrapperProps = {
  nameId: ETranslations
  /** Phones leave it out; in wide windows its place stays. */
  isEmpty?: boolean
  children?: ReactNode
}

/** On phones, where the field's name stands before it. */
export const atEnd = { justifyContent: 'flex-end', $gtMd: { justifyContent: 'flex-start' } } as const

/** On phones a line with its name at the left, in wide windows a column under its name. */
export function FieldWrapper({ nameId, isEmpty = false, children }: FieldWrapperProps) {
  const { formatMessage } = useIntl()
  return (
    <YStack
      display={isEmpty ? 'none' : 'flex'}
      flexDirection="row"
      alignItems="baseline"
      justifyContent="space-between"
      gap="$4"
      $gtMd={{
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'flex-start',
        justifyContent: 'flex-start',
        gap: '$1',
        flex: 1,
        minWidth: 0,
      }}
    >
      <SizableText size="$bodyMd" color="$textSubdued" overflowWrap="break-word" $gtMd={{ fontSize: 12 }}>
        {formatMessage({ id: nameId })}
      </SizableText>
      <YStack
        flexShrink={1}
        minWidth="min-content"
        gap="$1"
        alignItems="flex-end"
        $gtMd={{ alignItems: 'flex-start', minWidth: 0 }}
      >
        {isEmpty ? <SizableText size="$bodyMd">-</SizableText> : children}
      </YStack>
    </YStack>
  )
}
