import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack, type StackProps } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

/** Figures side by side. What finds no room there moves down: a cut number would pass for a smaller one. */
export const CardFigures = (settings: StackProps) => <XStack gap="$3" flexWrap="wrap" {...settings} />

type CardFigureProps = { id: ETranslations; isLast?: boolean; children: ReactNode }

export const CardFigure = ({ id, isLast, children }: CardFigureProps) => (
  <YStack
    flex={1}
    minWidth="min-content"
    gap="$0.5"
    justifyContent="space-between"
    alignItems={isLast ? 'flex-end' : 'flex-start'}
  >
    <SizableText size="$bodySm" color="$textSubdued" textAlign={isLast ? 'right' : 'left'}>
      {useIntl().formatMessage({ id })}
    </SizableText>
    {children}
  </YStack>
)
