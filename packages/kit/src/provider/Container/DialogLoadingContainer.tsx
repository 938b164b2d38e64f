import { useEffect } from 'react'
import { useDialogLoadingAtom } from '@background/states/atoms'
import { Dialog } from '@components/index'

/** Shows that the background is at work while the user has to wait for it. */
export function DialogLoadingContainer() {
  const [{ titles }] = useDialogLoadingAtom()
  const title = titles.at(-1)
  useEffect(() => {
    if (title === undefined) return undefined
    const dialog = Dialog.loading({ title })
    return () => void dialog.close()
  }, [title])
  return null
}
