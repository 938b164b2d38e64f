import { NavCloseButton } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'

/** Closes the page from within a header that the page draws itself. */
export function HeaderLeftCloseButton() {
  const navigation = useAppNavigation()
  return <NavCloseButton onPress={navigation.pop} />
}
