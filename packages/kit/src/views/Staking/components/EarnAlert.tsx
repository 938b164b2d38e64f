/*
 * Draws notices as alerts, picking the icon by badge and the button from the record. A notice with
 * a key goes through the closable item, which looks that key up in the persisted spotlight data
 * and, on closing, reports it to the background service; one without a key gets no close button.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSpotlightPersistAtom } from '@background/states/atoms'
import { Alert, YStack, type IconName } from '@components/index'
import { openUrlExternal } from '@shared/links/openUrl'
import type { EarnAlertRecord } from '@shared/types/earnText'
import { EarnText } from './EarnText'

type EarnAlertItemProps = { alert: EarnAlertRecord; closable?: boolean; onClose?: () => void }

const icons: Record<EarnAlertRecord['badge'], IconName> = {
  default: 'InfoCircleOutline',
  info: 'InfoCircleOutline',
  success: 'CheckRadioSolid',
  warning: 'ErrorOutline',
  critical: 'ErrorOutline',
}

/**
 * Both forms come out as a text record: 'Paused' becomes { text: 'Paused' }, and a record passes
 * through unchanged.
 */
const readText = ({ alert }: EarnAlertRecord) => (typeof alert === 'string' ? { text: alert } : alert)

export function EarnAlertItem({ alert, closable, onClose }: EarnAlertItemProps) {
  const link = alert.button?.data?.link
  return (
    <Alert
      type={alert.badge}
      icon={icons[alert.badge]}
      renderTitle={(look) => <EarnText text={readText(alert)} {...look} />}
      closable={closable}
      onClose={onClose}
      action={
        alert.button && {
          primary: alert.button.text.text,
          // A button without a link is still drawn, but pressing it does nothing.
          onPrimaryPress: () => link && openUrlExternal(link),
        }
      }
    />
  )
}

function EarnAlertClosableItem({ alert, name }: { alert: EarnAlertRecord; name: string }) {
  const [{ data }] = useSpotlightPersistAtom()
  // Must stay below the hook, which has to run on each render.
  if (data[name]) return null
  const close = () =>
    void backgroundApiProxy.serviceSpotlight.updateTourTimes({ tourName: name, manualTimes: 1 })
  return <EarnAlertItem alert={alert} closable onClose={close} />
}

/** Notices of the server. Those that have a key are gone for good once the user has closed them. */
export const EarnAlert = ({ alerts = [] }: { alerts?: EarnAlertRecord[] }) =>
  alerts.length > 0 && (
    <YStack gap="$3" flexGrow={1}>
      {alerts.map((alert, at) => {
        // The position keeps equal texts apart: two 'Paused' notices get 'Paused-0' and
        // 'Paused-1'.
        const key = `${readText(alert).text}-${at}`
        return alert.key ? (
          <EarnAlertClosableItem key={key} alert={alert} name={alert.key} />
        ) : (
          <EarnAlertItem key={key} alert={alert} />
        )
      })}
    </YStack>
  )
