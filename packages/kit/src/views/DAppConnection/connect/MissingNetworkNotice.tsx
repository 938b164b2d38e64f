import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { web3Errors } from '@bridge/web3Errors'
import { Page } from '@components/index'
import { DAppRequestLayout, type DappApproveAction, type RiskDetection } from '@kit/components/DappRequest'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'

type MissingNetworkNoticeProps = {
  network: string
  sourceInfo: DappSourceInfo
  dappApprove: DappApproveAction
  risk: RiskDetection
}

/** An account of another chain would be of no use to the site, and it would have that address from then on. */
export function MissingNetworkNotice({ network, sourceInfo, dappApprove, risk }: MissingNetworkNoticeProps) {
  const { formatMessage } = useIntl()
  const navigation = useNavigation()
  useEffect(() => {
    const error = web3Errors.provider.custom({ code: 4902, message: `The wallet does not have ${network}` })
    // Once the page is gone, the site hears that the user has refused it.
    return navigation.addListener('beforeRemove', () => void dappApprove.reject(error))
  }, [navigation, dappApprove, network])
  return (
    <>
      <DAppRequestLayout
        title={formatMessage({ id: ETranslations.dapp_no_network_title }, { network })}
        subtitle={formatMessage({ id: ETranslations.dapp_no_network_desc })}
        origin={sourceInfo.origin}
        urlSecurityInfo={risk.urlSecurityInfo}
      >
        {null}
      </DAppRequestLayout>
      <Page.Footer
        onConfirm={(close) => close()}
        onConfirmText={formatMessage({ id: ETranslations.global_got_it })}
      />
    </>
  )
}
