import { Injectable } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';

/** Ionic's controller, provided where it is first used, which keeps it out of the first download. */
@Injectable({ providedIn: 'root' })
export class Modals extends ModalController {}
