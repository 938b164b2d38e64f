import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { useLoginKelvraId } from '@kit/hooks/useLoginKelvraId'
import { ETranslations } from '@shared/locale/ETranslations'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'

/** The login may end while one of its pages is open, and the browser's way forward opens them without one. */
export function MemberOnly({ children }: { children: ReactNode }) {
  const { formatMessage } = useIntl()
  const { isLoggedIn } = useVudadAuthV2()
  const { loginKelvraId } = useLoginKelvraId()
  if (isLoggedIn) return children
  return (
    <Empty
      flex={1}
      icon="PeopleOutline"
      title={formatMessage({ id: ETranslations.vudad_not_logged_in })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.vudad_signup_login }),
        onPress: () => loginKelvraId(),
      }}
    />
  )
}
