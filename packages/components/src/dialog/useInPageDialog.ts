import { useMemo } from 'react'
import { usePageContext } from '../page/PageContext'
import type { DialogShowProps } from './dialogTypes'
import { dialogVariants } from './dialogVariants'

/**
 * Opens dialogs inside the page instead of over the whole window. They are covered, seen again and closed with it.
 * Outside of pages they are like all others.
 */
export function useInPageDialog(): typeof dialogVariants {
  const { pagePortalId } = usePageContext()

  return useMemo(() => {
    const base = { testID: pagePortalId, modal: pagePortalId === undefined, portalContainer: pagePortalId }
    const { show, confirm, cancel, loading } = dialogVariants
    return {
      show: (props: DialogShowProps) => show({ ...base, ...props }),
      confirm: (props: DialogShowProps) => confirm({ ...base, ...props }),
      cancel: (props: DialogShowProps) => cancel({ ...base, ...props }),
      loading: (props: DialogShowProps) => loading({ ...base, ...props }),
    }
  }, [pagePortalId])
}

/** For the pages of a tab. */
export const useInTabDialog = useInPageDialog
/** For those of a modal. */
export const useInModalDialog = useInPageDialog
