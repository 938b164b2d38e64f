export { SlippageInput } from './SlippageInput'
export { SlippageSettingDialog as default, type Slippage } from './SlippageSettingDialog'
