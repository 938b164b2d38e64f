import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { Dialog } from '@components/index'

type ModalExitPreventOptions = {
  shouldPreventRemove: boolean
  title: string
  message: string
  /** Called before the page closes. */
  onConfirm?: () => void
}

/** Asks before the user leaves the page, on whatever way. */
export function useModalExitPrevent(options: ModalExitPreventOptions): void {
  const { shouldPreventRemove, title, message, onConfirm } = options
  const navigation = useNavigation()
  usePreventRemove(shouldPreventRemove, ({ data }) => {
    Dialog.show({
      title,
      description: message,
      onConfirm: () => {
        onConfirm?.()
        navigation.dispatch(data.action)
      },
    })
  })
}
