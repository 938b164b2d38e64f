import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** For messages whose signature can cost the user their funds. */
export const DAppSignMessageAlert = ({ signMessageAlertProps }: { signMessageAlertProps?: AlertProps }) => (
  <Alert
    fullBleed
    type="critical"
    icon="ErrorSolid"
    title={useIntl().formatMessage({ id: ETranslations.dapp_connect_risk_sign })}
    {...signMessageAlertProps}
  />
)
