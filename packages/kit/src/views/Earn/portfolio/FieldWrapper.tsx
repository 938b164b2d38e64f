import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

/** On phones a line with its name at the left, in wide windows a column under its name. */
export function FieldWrapper({ nameId, children }: { nameId: ETranslations; children: ReactNode }) {
  const { formatMessage } = useIntl()
  return (
    <YStack
      flexDirection="row"
      justifyContent="space-between"
      gap="$4"
      $gtMd={{ flexDirection: 'column', justifyContent: 'flex-start', gap: '$1', flex: 1, minWidth: 0 }}
    >
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={0} $gtMd={{ fontSize: 12 }}>
        {formatMessage({ id: nameId })}
      </SizableText>
      <YStack flexShrink={1} minWidth={0} gap="$1" alignItems="flex-end" $gtMd={{ alignItems: 'flex-start' }}>
        {children}
      </YStack>
    </YStack>
  )
}
