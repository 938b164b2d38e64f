import { useState } from 'react'
import { Input, XStack, type InputProps, type StackProps } from '@components/index'
import { PaginationDoneOnKeyboard } from './PaginationDoneOnKeyboard'

type InputWithAccessoryDoneViewProps = Omit<InputProps, 'onFocus' | 'onBlur'> & {
  xStackProps?: StackProps
  totalPages?: number
  /** The field was left, whichever way. */
  onDone: () => void
}

/** A number field whose keyboard may have no key to end with. */
export function InputWithAccessoryDoneView({
  xStackProps,
  totalPages,
  onDone,
  ...props
}: InputWithAccessoryDoneViewProps) {
  const [isFocused, setIsFocused] = useState(false)
  return (
    <XStack alignItems="center" {...xStackProps}>
      <Input
        {...props}
        onFocus={() => setIsFocused(true)}
        onBlur={() => {
          setIsFocused(false)
          onDone()
        }}
      />
      {isFocused && <PaginationDoneOnKeyboard inputAmount={props.value} totalAmount={totalPages} />}
    </XStack>
  )
}
