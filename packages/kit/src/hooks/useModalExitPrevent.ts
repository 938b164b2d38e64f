import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { Dialog, type DialogInstance } from '@components/index'

type ModalExitPreventOptions = {
  shouldPreventRemove: boolean
  title: string
  message: string
  /** The work may have ended before the page has heard of it: a question would then cover what says so. */
  isOver?: () => Promise<boolean>
  /** Called before the page closes. */
  onConfirm?: () => void
}

/** Asks before the user leaves the page, on whatever way. */
export function useModalExitPrevent(options: ModalExitPreventOptions): void {
  const { shouldPreventRemove, title, message, isOver, onConfirm } = options
  const navigation = useNavigation()
  const question = useRef<DialogInstance>(undefined)
  usePreventRemove(shouldPreventRemove, async ({ data }) => {
    const leave = () => navigation.dispatch(data.action)
    if (await isOver?.()) return leave()
    question.current = Dialog.show({
      title,
      description: message,
      onConfirm: () => {
        onConfirm?.()
        leave()
      },
    })
  })
  // What has ended meanwhile may have ended badly, and the page beneath says how.
  useEffect(() => () => void question.current?.close(), [shouldPreventRemove])
}
