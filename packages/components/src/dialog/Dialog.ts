import { FormField } from '../form/FormField'
import { DialogForm } from './DialogForm'
import { DialogTitle } from './DialogHeader'
import { dialogVariants } from './dialogVariants'
import { FooterAction } from './FooterAction'
import { showDebugMessage } from './showDebugMessage'

/** Questions and messages over the app. */
export const Dialog = {
  ...dialogVariants,
  debugMessage: showDebugMessage,
  Title: DialogTitle,
  Form: DialogForm,
  FormField,
  Footer: FooterAction,
}
