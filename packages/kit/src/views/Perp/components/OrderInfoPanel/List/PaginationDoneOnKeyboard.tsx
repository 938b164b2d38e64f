import type { MouseEvent } from 'react'
import { useIntl } from 'react-intl'
import { Button, Keyboard, Portal, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** A press would take the focus from the field, and the bar would go before the press counts. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

type PaginationDoneOnKeyboardProps = { inputAmount?: string; totalAmount?: number }

/** On top of the keyboard, which hides the field: what stands in it, and the way out. */
export function PaginationDoneOnKeyboard({ inputAmount = '', totalAmount }: PaginationDoneOnKeyboardProps) {
  const { formatMessage } = useIntl()
  const text = totalAmount
    ? `${formatMessage({ id: ETranslations.global_page })} ${inputAmount} / ${totalAmount}`
    : inputAmount
  return (
    <Portal.Body container={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL}>
      <Keyboard.Toolbar>
        <XStack
          alignItems="center"
          justifyContent="space-between"
          px="$5"
          py="$1.5"
          bg="$bgSubdued"
          borderTopWidth={1}
          borderColor="$borderSubdued"
          onMouseDown={keepFocus}
        >
          <SizableText size="$bodyMd" fontVariant="tabular-nums">
            {text}
          </SizableText>
          <Button size="small" variant="tertiary" onPress={() => Keyboard.dismiss()}>
            {formatMessage({ id: ETranslations.global_done })}
          </Button>
        </XStack>
      </Keyboard.Toolbar>
    </Portal.Body>
  )
}
