/** The actions over one kind of stores: fields made with the kind's `contextAtomMethod`. */
export abstract class ContextJotaiActionsBase {}
