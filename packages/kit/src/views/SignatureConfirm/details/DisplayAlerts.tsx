import { Alert } from '@components/index'

/** What the server warns of. */
export const DisplayAlerts = ({ alerts }: { alerts: string[] }) =>
  alerts.map((alert) => <Alert key={alert} type="warning" icon="ErrorOutline" title={alert} />)
