import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/** Until the app starts anew. */
let wasTold = false

/** Where sites can't be shown within the wallet. The first one waits until the user knows what that means. */
export function OwnTabNotice({ url }: { url: string }) {
  const { formatMessage } = useIntl()
  useEffect(() => {
    if (wasTold) openUrlExternal(url)
  }, [url])
  const open = () => {
    wasTold = true
    openUrlExternal(url)
  }
  return (
    <Empty
      flex={1}
      icon="OpenOutline"
      title={formatMessage({ id: ETranslations.browser_own_tab })}
      description={formatMessage({ id: ETranslations.browser_own_tab_desc })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.browser_open_site }),
        onPress: open,
        testID: 'own-tab-open',
      }}
    />
  )
}
