import { useState } from 'react'
import { Button, type ButtonProps } from '../button/Button'
import { usePageClose, type ClosePage } from './usePageClose'

type PageActionButtonProps = ButtonProps & {
  /** While its promise is pending the button is busy, so that nothing is sent twice. */
  onAction?: (close: ClosePage) => unknown
}

export function PageActionButton({ onAction, ...props }: PageActionButtonProps) {
  const close = usePageClose()
  const [isBusy, setIsBusy] = useState(false)

  const act = async () => {
    const result = onAction?.(close)
    if (!(result instanceof Promise)) return
    setIsBusy(true)
    try {
      await result
    } finally {
      setIsBusy(false)
    }
  }
  return (
    <Button
      size="large"
      {...props}
      loading={isBusy || props.loading}
      onPress={onAction ? act : props.onPress}
    />
  )
}
