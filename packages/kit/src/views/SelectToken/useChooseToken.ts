import { useRef } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { TokenSelectorParams } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'

/** Tells the opener of a choice, once. The page goes first, unless the opener closes it itself. */
export function useChooseToken({
  onSelect,
  closeAfterSelect = true,
}: Pick<TokenSelectorParams, 'onSelect' | 'closeAfterSelect'>) {
  const navigation = useAppNavigation()
  const isBusyRef = useRef(false)
  return async (token: AccountToken): Promise<void> => {
    if (isBusyRef.current) return
    isBusyRef.current = true
    if (closeAfterSelect) navigation.pop()
    await tryWithToast(async () => onSelect(token))
    isBusyRef.current = false
  }
}
