/*
 * Lays out one event of the account's history: title and date, an optional result beside them, and
 * optional further figures. On phones the figures stand below as in a card, on wide screens they
 * take the second half of the line. It translates the title ids itself, while the values arrive
 * ready to draw.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { formatDate } from '@shared/helpers/formatDate'
import type { ETranslations } from '@shared/locale/ETranslations'
import { CardFigure, CardFigures } from '../OrderInfoPanel/List/CardFigure'

/**
 * The titleId is also the React key, so it may occur once in a row's figures.
 */
type Figure = { titleId: ETranslations; value: ReactNode }

type HistoryRowProps = {
  title: ReactNode
  /** In milliseconds. */
  time: number
  /** What it brought or cost, and what that is. */
  result?: ReactNode
  /**
   * Drawn under the result, and ignored when there is none.
   */
  resultTitleId?: ETranslations
  /**
   * Left out or empty, no second half is drawn and the first part takes the whole width.
   */
  figures?: readonly Figure[]
  isMobile: boolean
}

/** Something that has happened to the account. */
export function HistoryRow({ title, time, result, resultTitleId, figures = [], isMobile }: HistoryRowProps) {
  const { formatMessage } = useIntl()
  // A result is left out only when it is undefined; null still makes its column, with the title
  // below if one is given.
  return (
    <YStack
      role="listitem"
      px="$5"
      py="$3"
      gap="$2"
      borderBottomWidth={1}
      borderColor="$borderSubdued"
      flexDirection={isMobile ? 'column' : 'row'}
    >
      <XStack flex={isMobile ? undefined : 1} gap="$3" alignItems="flex-start">
        <YStack flex={1} gap="$0.5" minWidth={0}>
          {title}
          <SizableText size="$bodySm" color="$textSubdued">
            {formatDate(time, { hideSeconds: true })}
          </SizableText>
        </YStack>
        {result !== undefined && (
          <YStack alignItems="flex-end" gap="$0.5" flexShrink={0}>
            {result}
            {resultTitleId && (
              <SizableText size="$bodySm" color="$textSubdued">
                {formatMessage({ id: resultTitleId })}
              </SizableText>
            )}
          </YStack>
        )}
      </XStack>
      {figures.length > 0 && (
        <CardFigures flex={isMobile ? undefined : 1}>
          {figures.map(({ titleId, value }, at) => (
            <CardFigure key={titleId} id={titleId} isLast={at === figures.length - 1}>
              {value}
            </CardFigure>
          ))}
        </CardFigures>
      )}
    </YStack>
  )
}
