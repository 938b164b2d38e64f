import { useRef } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'

/** Tells the opener of a choice, once. The page goes first, unless the opener closes it itself. */
export function useChooseToken<Token>({
  onSelect,
  closeAfterSelect = true,
}: {
  onSelect?: (token: Token) => void | Promise<void>
  closeAfterSelect?: boolean
}) {
  const navigation = useAppNavigation()
  const isBusyRef = useRef(false)
  return async (token: Token): Promise<void> => {
    if (isBusyRef.current) return
    isBusyRef.current = true
    if (closeAfterSelect) navigation.pop()
    await tryWithToast(async () => onSelect?.(token))
    isBusyRef.current = false
  }
}
