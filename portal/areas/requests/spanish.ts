/*
 * Translates the replies of request operations for callers who read Spanish, after the operations
 * have run. withNamesInSpanish wraps each operation of a service under its old name, so the
 * operations themselves work with English names alone. A wrapped call walks through the whole
 * reply, and inSpanish decides by the field whether a text is a name to look up or something to
 * leave alone. A new name needs an entry in NAMES and a field that NAME_FIELDS matches; otherwise
 * it stays in English.
 */
import { isSpanish } from '../../dates';
import { type AnyOperation, run } from '../../operations';

/** The Spanish names of request types, statuses and reasons, and of the choices in forms and filters. */
const NAMES = new Map([
  ['Time Off', 'Permiso'],
  ['Vacation', 'Vacaciones'],
  ['Personal Day', 'Día personal'],
  ['Availability', 'Disponibilidad'],
  ['Missing Punch', 'Checada faltante'],
  ['Benefit', 'Prestación'],
  ['Additional Work', 'Trabajo adicional'],
  ['Surrender', 'Cesión de turno'],
  ['Bid', 'Postulación'],
  ['Swap', 'Intercambio'],
  ['Replace', 'Reemplazo'],
  ['Share Schedule', 'Compartir horario'],
  ['Schedule Edit', 'Cambio de horario'],
  ['Add Role', 'Agregar puesto'],

  ['Pending', 'Pendiente'],
  ['Approved', 'Aprobada'],
  ['Accepted', 'Aceptada'],
  ['Denied', 'Rechazada'],
  ['Cancelled', 'Cancelada'],

  ['Family', 'Familia'],
  ['Medical appointment', 'Cita médica'],
  ['School', 'Escuela'],
  ['Travel', 'Viaje'],
  ['Personal', 'Asuntos personales'],
  ['Forgot to punch', 'Olvidé checar'],
  ['Clock out of order', 'Reloj descompuesto'],
  ['Worked off site', 'Trabajé fuera de la tienda'],
  ['Planned absence', 'Ausencia planeada'],
  ['Unplanned absence', 'Ausencia no planeada'],
  ['Covered', 'Turno cubierto'],
  ['As agreed', 'Según lo acordado'],
  ['Too many are off', 'Hay demasiadas ausencias'],
  ['Asked too late', 'Se pidió muy tarde'],
  ['No cover', 'Nadie puede cubrir'],
  ['Remove them', 'Quitarlos'],
  ['Keep them', 'Conservarlos'],
  ['All reports', 'Todos los subordinados'],
  ['Direct reports', 'Subordinados directos'],
  ['Posted for bids', 'Turno publicado'],

  ['Sick leave', 'Incapacidad'],
  ['Personal days', 'Días personales'],
  ['Bereavement', 'Luto'],
  ['Unpaid', 'Sin goce de sueldo'],

  ['Clock In', 'Entrada'],
  ['Meal Start', 'Inicio de comida'],
  ['Meal End', 'Fin de comida'],
  ['Clock Out', 'Salida'],

  ['All', 'Todas'],
  ['Me', 'Yo'],
  ['Colleagues', 'Compañeros'],
  ['Request Date', 'Fecha solicitada'],
  ['Submit Date', 'Fecha de envío'],
  ['Newest first', 'Más recientes primero'],
  ['By date', 'Por fecha'],
  ['By employee', 'Por empleado'],

  ['Monday', 'Lunes'],
  ['Tuesday', 'Martes'],
  ['Wednesday', 'Miércoles'],
  ['Thursday', 'Jueves'],
  ['Friday', 'Viernes'],
  ['Saturday', 'Sábado'],
  ['Sunday', 'Domingo'],
  ['1 Week', '1 semana'],
  ['2 Weeks', '2 semanas'],
  ['3 Weeks', '3 semanas'],
  ['4 Weeks', '4 semanas'],
  ['Week 1', 'Semana 1'],
  ['Week 2', 'Semana 2'],
  ['Week 3', 'Semana 3'],
  ['Week 4', 'Semana 4'],
]);

/** The fields that hold such names. Other fields can hold what people have typed. */
const NAME_FIELDS = /^(label|code|weekNumber|dayStr|dayOfWeekOfDayOfWeek)$|(Desc|Name|Reason)$/;
/** This field joins several names. */
const JOINED_NAMES = 'transientSelectDayStr';

/** Wraps operations so that callers in Spanish get these names. All of them need a login. */
export function withNamesInSpanish<Service extends Record<string, unknown>>(
  service: Service,
): Service {
  // The keys stay the same and only the functions are replaced, which is what the cast back to
  // Service relies on.
  const operations = Object.entries(service) as [string, AnyOperation][];
  return Object.fromEntries(
    operations.map(([name, operation]) => [name, translated(operation)]),
  ) as Service;
}

function translated(operation: AnyOperation): AnyOperation {
  return (request, context) => {
    // The reply is needed as a finished value, since a promise would be written as an empty object
    // below.
    const reply = run(operation, request, context);
    // Other callers get the reply itself, without the detour through JSON.
    if (!isSpanish(context.session.person)) return reply;
    // The replacer visits every nested value together with its key. Strings directly inside an
    // array have their index as key, so they match no name field and stay as they are. Going
    // through text also builds a new object, so stored records that the reply shares are not
    // translated in place.
    const text = JSON.stringify(reply, (field, value: unknown) =>
      typeof value === 'string' ? inSpanish(field, value) : value,
    );
    // Dates in the reply arrive as strings and undefined fields are gone. An operation that
    // returns undefined would make this parse throw, so each one has to reply with something.
    return JSON.parse(text) as unknown;
  };
}

function inSpanish(field: string, value: string): string {
  // The whole value must match a key exactly, including its case. A person's name in associateName
  // also gets here and comes back unchanged, because the map has no entry for it.
  if (NAME_FIELDS.test(field)) return NAMES.get(value) ?? value;
  if (field !== JOINED_NAMES) return value;
  // "Monday, Friday" as a whole is no key, so each part is looked up by itself: "Lunes, Viernes".
  // An unknown part stays in its place.
  const names = value.split(', ').map((name) => NAMES.get(name) ?? name);
  return names.join(', ');
}
