/*
 * Draws a row of page buttons with dots for gaps and, if wanted, a button at either end to turn
 * one page. The component keeps no page itself: a press calls onChange, and the new page shows
 * once the caller passes it as current. usePagination works out which pages are listed and which
 * page and total are in effect.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { slopFor } from '../actions/hitSlop'
import { DOTS, usePagination } from '../actions/usePagination'
import { focusRing } from '../button/buttonVariants'
import { IconButton } from '../button/IconButton'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { Stack, XStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'

export type PaginationProps = Omit<StackProps, 'children'> & {
  /** From 1. */
  current: number
  total: number
  /**
   * Gets the page to go to, counted from 1, from number buttons and turn buttons alike.
   */
  onChange: (page: number) => void
  showControls?: boolean
  /**
   * Disables the two turn buttons, but not the page numbers.
   */
  disableControls?: boolean
  pageButtonSize?: 'small' | 'medium' | 'large'
  /** Pages on each side of the current one: none on a phone, else one, unless told otherwise. */
  siblingCount?: number
  /** Pages beyond this one aren't offered. */
  maxPages?: number
}

/**
 * The side of a page button by size. Dots take 0.4 of it, so 16 for a medium one.
 */
const sides = { small: 32, medium: 40, large: 48 }

export function Pagination(props: PaginationProps) {
  // Has to be read before the props are taken apart, because the default of siblingCount depends
  // on it.
  const { md } = useMedia()
  const {
    current,
    total,
    onChange,
    showControls = true,
    disableControls = false,
    pageButtonSize = 'medium',
    siblingCount = md ? 0 : 1,
    maxPages,
    ...settings
  } = props
  const intl = useIntl()
  const pages = usePagination({ current, total, siblingCount, maxPages, onChange })
  // The marking of the current page and the limits of the turn buttons go by these effective
  // values, not by the raw props, so that they agree with the pages listed.
  const { paginationRange, effectiveCurrent, effectiveTotal } = pages
  const side = sides[pageButtonSize]
  // What is drawn small takes presses around it, and nothing else may stand there.
  const slop = slopFor(side)

  // Disabled where the step would leave the range: on page 1 a step of -1 gives 0, and on page 10
  // of 10 a step of 1 gives 11.
  const turnButton = (step: -1 | 1) => (
    <IconButton
      icon={step < 0 ? 'ChevronLeftOutline' : 'ChevronRightOutline'}
      title={intl.formatMessage({
        id: step < 0 ? ETranslations.global_previous_page : ETranslations.global_next_page,
      })}
      variant="tertiary"
      size={pageButtonSize}
      iconSize="$5"
      m={slop}
      disabled={disableControls || effectiveCurrent + step < 1 || effectiveCurrent + step > effectiveTotal}
      onPress={() => onChange(effectiveCurrent + step)}
    />
  )
  return (
    <XStack role="navigation" alignItems="center" justifyContent="center" {...settings}>
      {showControls && turnButton(-1)}
      <XStack flexShrink={1} flexWrap="wrap" alignItems="center" justifyContent="center">
        {paginationRange.map((page, at) =>
          page === DOTS ? (
            <Stack key={`dots-${at}`} width={side * 0.4} alignItems="center">
              <SizableText color="$textSubdued">…</SizableText>
            </Stack>
          ) : (
            <Stack
              key={page}
              role="button"
              aria-current={page === effectiveCurrent ? 'page' : undefined}
              aria-label={intl.formatMessage({ id: ETranslations.global_page_number }, { page })}
              minWidth={side}
              height={side}
              m={slop}
              hitSlop={slop}
              alignItems="center"
              justifyContent="center"
              borderRadius="$2"
              bg={page === effectiveCurrent ? '$bgStrong' : '$transparent'}
              hoverStyle={{ bg: '$bgHover' }}
              pressStyle={{ bg: '$bgActive' }}
              focusVisibleStyle={focusRing}
              onPress={() => onChange(page)}
            >
              <SizableText
                size="$bodyMdMedium"
                color={page === effectiveCurrent ? '$text' : '$textSubdued'}
                fontVariant="tabular-nums"
              >
                {page}
              </SizableText>
            </Stack>
          ),
        )}
      </XStack>
      {showControls && turnButton(1)}
    </XStack>
  )
}
