export { EmailOTPDialog, type SentCode } from './EmailOTPDialog'
