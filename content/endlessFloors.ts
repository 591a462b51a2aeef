/** So many floors of the endless run have rooms of their own. Who passes the last of them meets it again. */
export const FLOORS = 20;
