/** Joins the parts of account and network ids. */
export const SEPERATOR = '--'
