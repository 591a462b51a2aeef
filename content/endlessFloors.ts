/** So many floors of the endless run have rooms of their own. Nobody comes to their end. */
export const FLOORS = 20;
