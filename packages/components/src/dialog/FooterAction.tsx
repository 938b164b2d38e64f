import { use, useLayoutEffect } from 'react'
import { DialogContext } from './DialogContext'
import type { DialogFooterProps } from './dialogTypes'

/** Draws nothing: from inside the content, it takes the place of the dialog's own settings of its footer. */
export function FooterAction(props: DialogFooterProps) {
  const { footer } = use(DialogContext)
  useLayoutEffect(() => footer.set(props))
  return null
}
