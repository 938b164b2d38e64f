import { useNavigation } from '@react-navigation/native'
import type { ReactElement } from 'react'
import { Trigger } from '../actions/Trigger'

/** Lets a press on its child go back to the page before. */
export function PageClose({ children, disabled }: { children: ReactElement; disabled?: boolean }) {
  const navigation = useNavigation()
  return (
    <Trigger disabled={disabled} onPress={() => navigation.goBack()}>
      {children}
    </Trigger>
  )
}
