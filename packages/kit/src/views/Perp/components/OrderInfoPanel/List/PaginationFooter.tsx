/*
 * Draws the bar below a paged list: two arrows around a field for the page number, and a button to
 * view more. The page itself belongs to the parent. Arrows and field only report a wish through
 * the callbacks, and the answer comes back as `currentPage`. The field keeps a draft of its text,
 * which is judged when the field is left.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, IconButton, SizableText, XStack, type ColorValue } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { InputWithAccessoryDoneView } from './InputWithAccessoryDoneView'

type PaginationFooterProps = {
  /** From 1. */
  currentPage: number
  /**
   * With 1, the arrows and the field are left out, and only the button for more can remain.
   */
  totalPages: number
  /**
   * The arrows are disabled on the first and last page. The parent's plain minus one and plus one
   * rely on that to stay in range.
   */
  onPreviousPage: () => void
  onNextPage: () => void
  onPageChange: (page: number) => void
  isMobile: boolean
  headerBgColor?: ColorValue
  headerTextColor?: ColorValue
  onViewAll?: () => void
}

type PageInputProps = Pick<PaginationFooterProps, 'currentPage' | 'totalPages' | 'onPageChange' | 'isMobile'>

/**
 * Holds what is being typed apart from the page that is shown, so the list doesn't jump with each
 * digit.
 */
function PageInput({ currentPage, totalPages, onPageChange, isMobile }: PageInputProps) {
  const { formatMessage } = useIntl()
  const [text, setText] = useState(`${currentPage}`)
  // The page that `text` was last set for, kept to notice when the parent moves to another one.
  const [shownPage, setShownPage] = useState(currentPage)
  // Follows arrows and shrinking lists. Setting state while rendering makes React render again at
  // once, before the old number reaches the screen. The condition is needed: it is false on that
  // second pass, which ends the loop.
  if (shownPage !== currentPage) {
    setShownPage(currentPage)
    setText(`${currentPage}`)
  }
  const submit = () => {
    // `parseInt` reads the leading digits, so "3x" counts as 3, while "x" gives NaN.
    const page = Number.parseInt(text, 10)
    // NaN fails both comparisons and lands in the else branch with 0 and numbers past the end.
    // There the draft goes back to the current page.
    if (page >= 1 && page <= totalPages) onPageChange(page)
    else setText(`${currentPage}`)
  }
  return (
    <InputWithAccessoryDoneView
      xStackProps={{ width: isMobile ? 40 : 52 }}
      containerProps={{ flex: 1 }}
      aria-label={formatMessage({ id: ETranslations.global_page })}
      size="small"
      px="$1"
      textAlign="center"
      inputMode="numeric"
      maxLength={`${totalPages}`.length}
      totalPages={totalPages}
      value={text}
      onChangeText={setText}
      onDone={submit}
    />
  )
}

/**
 * Passes all its props on to `PageInput`, which picks out the four it needs.
 */
export function PaginationFooter(props: PaginationFooterProps) {
  const { currentPage, totalPages, onPreviousPage, onNextPage, isMobile, onViewAll } = props
  const { headerBgColor, headerTextColor = '$textSubdued' } = props
  const { formatMessage } = useIntl()
  return (
    <XStack
      alignItems="center"
      justifyContent={isMobile ? 'center' : 'flex-start'}
      gap="$3"
      px="$5"
      py="$2"
      bg={headerBgColor}
    >
      {totalPages > 1 && (
        <>
          <IconButton
            icon="ChevronLeftOutline"
            title={formatMessage({ id: ETranslations.global_previous_page })}
            size="small"
            disabled={currentPage <= 1}
            onPress={onPreviousPage}
          />
          <PageInput {...props} />
          <SizableText size="$bodyMd" color={headerTextColor}>
            /
          </SizableText>
          <SizableText size="$bodyMd" color={headerTextColor} fontVariant="tabular-nums">
            {totalPages}
          </SizableText>
          <IconButton
            icon="ChevronRightOutline"
            title={formatMessage({ id: ETranslations.global_next_page })}
            size="small"
            disabled={currentPage >= totalPages}
            onPress={onNextPage}
          />
        </>
      )}
      {onViewAll && (
        <Button size="small" variant="tertiary" onPress={onViewAll}>
          {formatMessage({ id: ETranslations.global_view_more })}
        </Button>
      )}
    </XStack>
  )
}
