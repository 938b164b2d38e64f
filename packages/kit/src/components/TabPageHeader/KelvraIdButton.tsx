/*
 * Header button that starts the Kelvra ID login and asks to be taken to its page on success.
 */
import { HeaderIconButton } from '@components/index'
import { useLoginKelvraId } from '@kit/hooks/useLoginKelvraId'

export function KelvraIdButton() {
  const { loginKelvraId } = useLoginKelvraId()
  return (
    <HeaderIconButton
      icon="PeopleOutline"
      title="Kelvra ID"
      testID="kelvra-id-button"
      onPress={() => loginKelvraId({ toKelvraIdPageOnLoginSuccess: true })}
    />
  )
}
