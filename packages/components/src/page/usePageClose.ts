import { useNavigation } from '@react-navigation/native'
import { usePageContext, type PageCloseExtra } from './PageContext'

export type ClosePage = (extra?: PageCloseExtra) => void

/** Closes the page, and hands `extra` to its `onClose`. */
export function usePageClose(): ClosePage {
  const navigation = useNavigation()
  const { closeExtraRef } = usePageContext()
  return (extra) => {
    if (closeExtraRef) closeExtraRef.current = extra
    navigation.goBack()
  }
}
