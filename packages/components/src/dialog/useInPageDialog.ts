import { useMemo } from 'react'
import { usePageContext } from '../page/PageContext'
import { EPageType, usePageType } from '../page/PageTypeContext'
import { EPortalContainerConstantName } from '../portal/EPortalContainerConstantName'
import type { DialogShowProps } from './dialogTypes'
import { dialogVariants } from './dialogVariants'

export enum EInPageDialogType {
  inModalPage = 'inModalPage',
  inTabPages = 'inTabPages',
}

/** Opens dialogs inside the page instead of over the whole window. */
export function useInPageDialog(type?: EInPageDialogType): typeof dialogVariants {
  const isModalPage = usePageType() === EPageType.modal
  const { pagePortalId } = usePageContext()
  const isInModal = type ? type === EInPageDialogType.inModalPage : isModalPage
  const container = isInModal ? pagePortalId : EPortalContainerConstantName.IN_PAGE_TAB_CONTAINER

  return useMemo(() => {
    const base = { testID: container, modal: container === undefined, portalContainer: container }
    const { show, confirm, cancel, loading } = dialogVariants
    return {
      show: (props: DialogShowProps) => show({ ...base, ...props }),
      confirm: (props: DialogShowProps) => confirm({ ...base, ...props }),
      cancel: (props: DialogShowProps) => cancel({ ...base, ...props }),
      loading: (props: DialogShowProps) => loading({ ...base, ...props }),
    }
  }, [container])
}

export const useInTabDialog = () => useInPageDialog(EInPageDialogType.inTabPages)
export const useInModalDialog = () => useInPageDialog(EInPageDialogType.inModalPage)
