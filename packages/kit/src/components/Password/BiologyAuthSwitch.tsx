import { memo } from 'react'
import { ESwitchSize, Switch } from '@components/index'

type BiologyAuthSwitchProps = {
  isSupport: boolean
  isBiologyAuthEnable: boolean
  onChange: (enable: boolean) => void
}

export const BiologyAuthSwitch = memo(function BiologyAuthSwitch({
  isSupport,
  isBiologyAuthEnable,
  onChange,
}: BiologyAuthSwitchProps) {
  return isSupport && <Switch size={ESwitchSize.small} value={isBiologyAuthEnable} onChange={onChange} />
})
