export { DevSettingsSection as default } from './DevSettingsSection'
