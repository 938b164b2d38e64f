import type { DialogInstance } from './dialogTypes'

/** All dialogs that are open now. */
const dialogInstances = new Set<DialogInstance>()

export const addDialogInstance = (dialog: DialogInstance) => dialogInstances.add(dialog)
export const removeDialogInstance = (dialog: DialogInstance) => dialogInstances.delete(dialog)
