import { useNavigation } from '@react-navigation/native'
import { usePageContext, type PageCloseExtra } from './PageContext'

export type ClosePage = (extra?: PageCloseExtra) => void

/** Closes the page, and hands `extra` to its `onClose`. Who has left it meanwhile stays where they are. */
export function usePageClose(): ClosePage {
  const navigation = useNavigation()
  const { closeExtraRef } = usePageContext()
  return (extra) => {
    if (!navigation.isFocused()) return
    if (closeExtraRef) closeExtraRef.current = extra
    navigation.goBack()
  }
}
